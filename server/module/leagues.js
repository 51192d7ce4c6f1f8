// A league's group is one document, with a row for each player under his id.

function leagueGroupId(tournamentId) { return { collection: "league_group", key: safeKey(tournamentId), userId: System }; }

function isSeated(nk, tournamentId, userId) { return userId in (load(nk, leagueGroupId(tournamentId)).value.rows || {}); }
