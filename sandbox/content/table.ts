import type { CycleData, OpenFunctionData, RedPointData, Tables } from '#data/tables';
import type { ResConfig } from '#platform/resources/ResManager';
import { IconPlace } from '#player/functions/tables';
import { linksOf, linkTo, type PanelName } from './pages';

/** Rows of a table. Several modules can add rows to the same table. */
export interface TablePart {
  table: keyof Tables;
  rows: object;
}

export function table<T extends keyof Tables>(
  name: T,
  rows: Tables[T] extends unknown[] ? Tables[T] : Partial<Tables[T]>,
): TablePart {
  return { table: name, rows };
}

/** Adds titles of windows, and of pages such as "ForgeView:2". */
export function titles(names: Record<string, string>): TablePart {
  const rows = Object.entries(names).map(([UIId, name]) => ({ id: idOf(UIId), UIId, name }));
  return table('UIViewNameData', rows);
}

interface Opening {
  id: number;
  name: string;
  /** English words from which the icon is drawn, such as "horned-skull". */
  picture: string;
  /** Level at which the server unlocks the feature. */
  level: number;
  description?: string;
  /** Place of the icon. `order` is its position there; by default, icons are sorted by level. */
  at?: keyof typeof IconPlace;
  order?: number;
  /** Window that opens when the player taps the icon or a link to the feature. */
  opens?: PanelName;
}

/** Highest level that players reach on each of the first days. The preview of new features uses these levels. */
const DAYS = [25, 36, 43, 50, 55, 60];

const [HIDDEN, GREY] = [1, 2];
/** ID of the list that announces the next important feature. */
const NEXT = 1;
/** ID of the list that announces all features of a day. */
const OF_DAY = 3;

/**
 * Buttons of the menu at the bottom, with the windows that players open there. Players open all other windows from the
 * city.
 */
const MENU: readonly (readonly [button: string, ...windows: string[]])[] = [
  ['RWAN', 'RoleView', 'TitleView', 'JingMaiMainView', 'TalismanMainView', 'RuneMainView', 'YinYangMainView'],
  ['RWAN', 'RebirthView', 'GodArmsView'],
  ['DZAN', 'ForgeView'],
  ['LCAN', 'PetMainView'],
  ['MSAN', 'PeriMainView'],
  ['FJAN', 'SoldierMainView'],
  ['BTAN', 'StoicMainView'],
  ['VORN', 'WarSpiritMainView'],
];
const CITY = 'ZCAN';
const wayTo = (panel: string | number = '') =>
  MENU.find(([, ...windows]) => windows.includes(String(panel).split(':')[0]))?.[0] ?? CITY;

/**
 * Adds game features with the levels that unlock them. `openShow` announces a feature in a window. Only important
 * features have it, because new players unlock many features. The preview of new features should show at most two
 * features for each level, so that players have time for both.
 *
 * `at` is the place of the feature's icon, such as `cityFoot` in the home city. Only few features should have an icon
 * beside the fight (`left`). The icon opens the window `opens`, and is hidden while the feature is locked. `red` is the
 * code of its red point. Icons with special behaviour are defined in src/hud/activities/entries.ts.
 */
export function functions(
  openings: readonly (Opening & Omit<Partial<OpenFunctionData>, keyof Opening>)[],
): TablePart {
  const rows = openings.map(({ id, name, picture, level, description = '', at, order = level, ...more }) => {
    const links = more.opens ? linkTo(more.opens) : linksOf.get(id);
    const { openShow = false } = more;
    return {
      id,
      name,
      icon: `resource/assets/res/icon/func/func_${picture}.png`,
      titleRes: `resource/assets/res/text/wz_${name}.png`,
      description: more.openReward ? `${description}<br/>开启赠礼：{$0}` : description,
      unOpenShowType: at || more.functionLocation ? HIDDEN : GREY,
      unOpenShowDes: `${level}级开启`,
      ...(at && { functionLocation: [IconPlace[at]], functionList: order }),
      openLevel: level,
      openShow,
      flyTo: wayTo(links?.linkProcess),
      isShowType: openShow ? [NEXT, OF_DAY] : [OF_DAY],
      forecastList: level,
      dayNum: 1 + DAYS.filter(last => last < level).length,
      ...links,
      ...more,
    };
  });
  return table('OpenFunctionData', rows);
}

type Times = Partial<CycleData['crontab']>;

/** Adds schedules with recurring times, such as `{ hour: '20', minute: '0' }`. Missing fields match any value. */
export function schedules(rows: readonly (Omit<CycleData, 'crontab'> & Times)[]): TablePart {
  const any = {
    year: '*',
    month: '*',
    day: '*',
    week: '*',
    hour: '*',
    minute: '*',
    openDays: '*',
    combineDays: '*',
  };
  return table(
    'CycleData',
    rows.map(({ id, desc, duration, ...times }) => ({ id, desc, duration, crontab: { ...any, ...times } })),
  );
}

type RedPoint = Omit<RedPointData, 'id' | 'triggerType'> & {
  code: number;
  /** Codes of the red points above this one. A red point is on if one of the red points below it is on. */
  under?: number | readonly number[];
};

/** Adds red points. Features only set the state of red points that have no others below them. */
export function redPoints(points: readonly RedPoint[]): TablePart {
  const rows = points.map(({ code, ...more }) => ({
    id: code,
    triggerType: code,
    // Shows the control even if its red point is off.
    isItemShow: true,
    ...more,
  }));
  return table('RedPointData', rows);
}

const TWO_HOURS = 7200;

/**
 * Returns the columns of a red point for fights in a scene type. A fight there switches the red point off for up to two
 * hours.
 */
export const callsToFight = (sceneType: number): Partial<RedPointData> => ({
  isBattleShow: [sceneType],
  isIntervalShow: [TWO_HOURS],
});

/** Adds messages by key. Their IDs are computed from the keys. */
export function messages(assort: string, texts: Record<string, string>): TablePart {
  const rows = Object.entries(texts).map(([msgId, msg]) => ({ id: idOf(msgId), msgId, msg, assort }));
  return table('MsgData', rows);
}

/** Returns an ID for a key. It is higher than the IDs that the code uses. */
function idOf(key: string): number {
  let hash = 0;
  for (const char of key) hash = (hash * 31 + char.charCodeAt(0)) % 899_999_981;
  return 100_000_000 + hash;
}

/** Returns the path of an item's icon. The icon is drawn from the English, pinyin or Chinese words in its name. */
export const itemIcon = (name: string): string => `resource/assets/res/icon/item/${name}.png`;
/** Returns the path of a figure's portrait. */
export const headOf = (res: string): string => `resource/assets/res/icon/head/${res}.png`;

/** Returns the path of a figure's portrait in a round frame, which the button of its ultimate skill shows. */
export const roundHeadOf = (res: string): string => `assets/res/icon/skill/face_${res}.png`;

/** Group of files that the client loads together. Paths are relative to "resource/". */
export interface ResourceGroup {
  group: string;
  items: ResConfig['items'];
}

export function group(name: string, items: ResConfig['items']): ResourceGroup {
  return { group: name, items };
}

/**
 * Texts that are drawn as pictures, by picture name. A list contains the texts of the pictures whose names end with 1,
 * 2 and so on.
 */
export interface PictureWords {
  words: Readonly<Record<string, string | readonly string[]>>;
}

/** Defines the texts of pictures: `pictureWords({ shop_text_sold_out: '售罄', pet_text_rank_: ['凡品', '良品'] })` */
export function pictureWords(words: PictureWords['words']): PictureWords {
  return { words };
}
