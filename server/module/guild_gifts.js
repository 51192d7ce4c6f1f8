// Gifts that one member buys for all.

const GiftTypes = ["GuildGift", "BpBought"];
const DefaultGiftDays = 7;
const DefaultGiftsPerSeason = 20;
const LongestGiftMessage = 200;
const RememberedGiftPosts = 50;

/** The chat's row collects a gift by its own id, so the notifications carry the id of that message. */
const createGift = rpc((call, { guildId, giftType, message, postId }) => {
  const { group } = requireRank(call, uuid(guildId), Rank.Member);
  if (!GiftTypes.includes(giftType)) refuse(Code.Invalid, "No such gift");
  const note = message ? { message: text(message, LongestGiftMessage) } : {};
  const post = `${call.me}/${safeKey(postId)}`;
  const isNew = change(call.nk, guildDocumentId(guildId), guild => {
    const posts = guild.giftPosts || [];
    guild.giftPosts = [...posts.filter(known => known !== post), post].slice(-RememberedGiftPosts);
    return !posts.includes(post);
  });
  if (!isNew) return;

  const giftId = announce(call, guildId, Chat.Gift, call.me, { giftType, ...note });
  const endTime = String(Date.now() + (Number(call.env.gift_days) || DefaultGiftDays) * DayMs);
  for (const { user } of membersOf(call.nk, guildId))
    if (!isResidentName(user.displayName)) notify(call.nk, user.userId, Notice.Gift, group, { giftType, giftId, endTime });
});

function changeGifts(call, { guildId, season }, edit) {
  requireRank(call, uuid(guildId), Rank.Member);
  whole(season, 0, LargestInt);
  changeGuild(call.nk, guildId, ({ metadata }) => {
    if (!metadata.Gifts || metadata.Gifts.S < season)
      metadata.Gifts = { S: season, L: Number(call.env.gifts_per_season) || DefaultGiftsPerSeason };
    edit(metadata.Gifts);
  });
}

const countGift = rpc((call, request) => changeGifts(call, request, gifts => { gifts.L = Math.max(gifts.L - 1, 0); }));

const beginGiftSeason = rpc((call, request) => changeGifts(call, request, gifts => {
  if (isDebug(call)) gifts.L = whole(request.amountLeft, 0, LargestInt);
}));
