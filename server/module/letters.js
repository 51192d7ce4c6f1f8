// The letters that every player finds in the inbox.

const WelcomeLetter = {
  Message: {
    "en-US": {
      Subject: "Welcome, dear guest",
      Text: "Your room is ready, and most of the furniture is friendly. Please accept your first badge and a little something for the stay."
        + "\n\nThe settings have a slot for codes. KETTLE is a good one to begin with.\n\nThe Management",
    },
    "de-DE": {
      Subject: "Willkommen, lieber Gast",
      Text: "Dein Zimmer ist bereit, und die meisten Möbel sind freundlich. Bitte nimm dein erstes Abzeichen und eine Kleinigkeit für den Aufenthalt an."
        + "\n\nIn den Optionen gibt es ein Feld für Codes. KETTLE ist ein guter Anfang.\n\nDie Direktion",
    },
    "ru-RU": {
      Subject: "Здравствуй, дорогой гость",
      Text: "Твой номер готов, и мебель в нём почти вся дружелюбная. Прими, пожалуйста, первый значок и кое-что для приятной жизни у нас."
        + "\n\nВ настройках есть место для кодов. Начать можно с KETTLE.\n\nДирекция",
    },
  },
  Icon: "BadgeGuest",
  RewardId: "BadgeGuest", RewardAmount: 1,
  RewardId2: "Hard", RewardAmount2: 30,
  RewardId3: "Soft", RewardAmount3: 500,
};

/** Written only once, so that the letter keeps its date. */
function postWelcomeLetter(nk) {
  const id = { collection: "inbox", key: "welcome", userId: System };
  if (nk.storageRead([id]).length === 0) nk.storageWrite([{ ...id, value: WelcomeLetter, permissionRead: 2, permissionWrite: 0 }]);
}
