import type { CycleData, OpenFunctionData, RedPointData, Tables } from '#data/tables';
import type { ResConfig } from '#platform/resources/ResManager';
import { IconPlace } from '#player/functions/tables';
import { linksOf, linkTo, type PanelName } from './pages';

/** What one area puts into a table; several areas may add rows to the same one. */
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

/** What windows are called, by their names; a page of a tabbed one is "ForgeView:2". */
export function titles(names: Record<string, string>): TablePart {
  const rows = Object.entries(names).map(([UIId, name]) => ({ id: idOf(UIId), UIId, name }));
  return table('UIViewNameData', rows);
}

interface Opening {
  id: number;
  name: string;
  /** A word for its icon. */
  picture: string;
  /** The server opens it at this level. */
  level: number;
  description?: string;
  /** Where its icon stands, and its order there; that of opening without one. */
  at?: keyof typeof IconPlace;
  order?: number;
  /** What a tap on the icon opens, and all that leads to the function. */
  opens?: PanelName;
}

/** The last levels that players reach on their first days; the preview of coming functions goes by them. */
const DAYS = [25, 36, 43, 50, 55, 60];

const [HIDDEN, GREY] = [1, 2];
/** The lists that announce a function: the next great one, and those of each day. */
const [NEXT, OF_DAY] = [1, 3];

/** The buttons of the lower menu, with the windows to which they lead; all others are found in the city. */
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
 * Functions that open by themselves. Who rises quickly opens many, so only the great ones are celebrated, by
 * `openShow`. Red points lead to the others. A row without `openLevel` stays closed.
 * No level opens more than two that a player sees, so that he can look at each.
 *
 * `at: 'cityFoot'` gives a function its icon in the home city, `at: 'left'` one beside the fight; few belong there.
 * A tap on it opens the window that `opens` names, and it bears the red point `red`; src/hud/activities/entries.ts has
 * those that need more. The icon stays away until the function is open.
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

/** Times that come back, such as `{ hour: '20', minute: '0' }`; what isn't named may be any. They last for seconds. */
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
  /** The points above it: each is red while one of those below it is. */
  under?: number | readonly number[];
};

/** Red points. What has none below it is lit by its feature's own check. */
export function redPoints(points: readonly RedPoint[]): TablePart {
  const rows = points.map(({ code, ...more }) => ({
    id: code,
    triggerType: code,
    // Without it a control would come and go with its point.
    isItemShow: true,
    ...more,
  }));
  return table('RedPointData', rows);
}

const TWO_HOURS = 7200;

/** A point that calls to fights in such a scene: once he has fought there, it only reminds him now and then. */
export const callsToFight = (sceneType: number): Partial<RedPointData> => ({
  isBattleShow: [sceneType],
  isIntervalShow: [TWO_HOURS],
});

/** Texts by key. Nobody names their ids, so those come from the keys. */
export function messages(assort: string, texts: Record<string, string>): TablePart {
  const rows = Object.entries(texts).map(([msgId, msg]) => ({ id: idOf(msgId), msgId, msg, assort }));
  return table('MsgData', rows);
}

/** Above all ids that the server sends as a result. */
function idOf(key: string): number {
  let hash = 0;
  for (const char of key) hash = (hash * 31 + char.charCodeAt(0)) % 899_999_981;
  return 100_000_000 + hash;
}

/** The picture of an item, drawn after what its name says in English, pinyin or Chinese. */
export const itemIcon = (name: string): string => `resource/assets/res/icon/item/${name}.png`;
/** The picture of a figure's head, by the name of its looks. */
export const headOf = (res: string): string => `resource/assets/res/icon/head/${res}.png`;

/** The same in a round frame, for the button of its great skill. */
export const roundHeadOf = (res: string): string => `assets/res/icon/skill/face_${res}.png`;

/** Files that the client loads together: resource name to path below "resource/". */
export interface ResourceGroup {
  group: string;
  items: ResConfig['items'];
}

export function group(name: string, items: ResConfig['items']): ResourceGroup {
  return { group: name, items };
}

/** What pictures of words say. A list serves names that end in 1, 2 and so on. */
export interface PictureWords {
  words: Readonly<Record<string, string | readonly string[]>>;
}

/** `pictureWords({ shop_text_sold_out: '售罄', pet_text_rank_: ['凡品', '良品'] })` */
export function pictureWords(words: PictureWords['words']): PictureWords {
  return { words };
}
