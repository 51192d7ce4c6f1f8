// The hotel's staff take the seats that no player has. Nothing is stored: a score follows from the group's id, its tier and the
// share of the cycle gone by, so the ranking climbs through the week and stands still at its end.

const LeagueStaffNames = [
  "Kettlesnail", "Lampwasp", "Beetle", "Spitter", "Footman", "Marble Bust", "Velvet Moth", "The Duke", "Penguin", "Icicle",
  "Scoop", "Table Fan", "Coolbox", "Left Sock", "Right Sock", "Scuttle", "Doorstop", "Lord Perch", "Lady Lustre", "Polly Suds",
  "Captain Floe", "Ida Watt", "Butterfingers", "Benny Encore", "Dame Aria", "Vane", "Nightlight", "Mr Mow", "Boiler Bess", "Nell Ember",
  "Chef Soufflé", "The Index", "The Plug", "Grandfather", "The Understudy", "Madam Gale", "Brass Piggy", "Night Porter", "Boots", "Lift Boy",
];

// How much of the ladder the best of the lowest tier climb, and how much of his climb each has done when the cycle opens.
const LowestTierReach = 0.25;
const StaffHeadStart = 0.15;

/** A number from 0 to below 1 that is the same for the same two. */
function staffChance(seed, index) {
  let mixed = Math.imul(seed ^ Math.imul(index + 1, 0x9e3779b1), 0x85ebca6b);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0xc2b2ae35);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

function leagueStaffOf({ nk, env }, tournamentId, { terms, tier, debugStaff }, taken) {
  const wanted = env.residents === "true" ? terms.players : debugStaff || 0;
  const count = terms.ladder.length ? Math.max(0, Math.min(wanted, terms.players - taken)) : 0;
  const seed = parseInt(nk.md5Hash(tournamentId).slice(0, 7), 16);
  const share = Math.min(Math.max((Date.now() - terms.start) / (terms.end - terms.start), 0), 1);
  const reach = terms.tiers > 1 ? LowestTierReach + (1 - LowestTierReach) * tier / (terms.tiers - 1) : 1;

  // The keenest come first, so a player who joins takes the seat of the idlest.
  return Array.from({ length: count }, (_, index) => {
    const keenness = 1 - (index + staffChance(seed, index)) / terms.players;
    const pace = 0.5 + staffChance(seed + 1, index);
    const climbed = reach * keenness ** 1.4 * (StaffHeadStart + (1 - StaffHeadStart) * share ** pace);
    const round = Math.floor(index / LeagueStaffNames.length);
    const name = LeagueStaffNames[(seed + index * 7) % LeagueStaffNames.length] + (round ? ` ${round + 1}` : "");
    const score = terms.ladder[Math.min(Math.floor(climbed * terms.ladder.length), terms.ladder.length - 1)];

    // They let the guest go first: a tie is the player's.
    return { id: `staff:${index}`, name: `${name} ${ResidentMark}`, score, time: terms.end + index };
  });
}
