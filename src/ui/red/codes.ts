/**
 * First code of each promotion system. The entries of `PROMOTE_KINDS` have consecutive codes, starting with
 * this one.
 */
const PROMOTES = [31100, 50300, 50400, 60300, 60400, 70300, 70400, 80300, 80400, 90300, 90400];
const PROMOTE_KINDS = [
  'UP_GRADE',
  'PELLET',
  'AWAKE',
  'REWARD_ENTRY',
  'EQUIP_SLOT',
  'PELLET_USE',
  'AWAKE_BTN',
  'AUTO_WEAR',
  'SKILL_SLOT',
  'SKILL_UP',
  'REWARD_TAB',
  'REWARD_ITEM',
];

/** IDs of the shop's pages. The red points of these pages have consecutive codes. */
const SHOP_PAGES = [
  1002, 1003, 1004, 2001, 2002, 2003, 2004, 3001, 3003, 3004, 3005, 4001, 4002, 4003, 4004, 5001, 6001, 7001,
  8001, 9001, 10001, 11001, 11002, 12001, 13001,
];
const FIRST_SHOP_PAGE = 100_000;

/** Codes of red points whose names contain a number, by name. */
export const namedCodes: Readonly<Record<string, number>> = Object.fromEntries([
  ...PROMOTES.flatMap((first, type) =>
    PROMOTE_KINDS.map((kind, at) => [`PROMOTE_${kind}_${type + 1}`, first + at]),
  ),
  // These two codes are swapped in the first promotion system.
  ['PROMOTE_EQUIP_SLOT_1', 31103],
  ['PROMOTE_REWARD_ENTRY_1', 31104],
  ...SHOP_PAGES.map((page, at) => [`SHOP_TAG_${page}`, FIRST_SHOP_PAGE + at]),
  // This page was added later, so its code isn't in the order of the others.
  ['SHOP_TAG_2005', 100_029],
]);
