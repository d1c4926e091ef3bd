import { type Classes, classes } from '#platform/core/classes';
import { UIViewBase } from '#platform/views/UIViewBase';

/** Names of windows that differ from the name of their class. */
const OTHER_NAMES = {
  TalismanLockTipView: 'TalismanLockTipsView',
  TalismanItemTipView: 'TalismanItemTip',
  RankingInterfaceBottomView: 'RankingInterfaceView',
  FUNC_PRE_VIEW: 'FuncPreView',
  FCM_REWARD_VIEW: 'FcmRewardView',
  // Pages that can also be opened as a window.
  JewelleryResolveStackView: 'JewelleryResolveStackView',
  WishDrawView: 'WishDrawView',
  HillPaintView: 'HillPaintView',
} as const satisfies Readonly<Record<string, keyof Classes>>;

type OtherName = keyof typeof OTHER_NAMES;
type Renamed = (typeof OTHER_NAMES)[OtherName];

/** Names of all windows, as used in code, tables, links, tips and guides. */
export type WindowName =
  | OtherName
  | Exclude<
      {
        [K in keyof Classes]: Classes[K] extends new () => { autoClose: boolean } ? K : never;
      }[keyof Classes],
      Renamed
    >;

/** Class of a window by name. */
export type ClassOf<N extends WindowName> = Classes[N extends OtherName
  ? (typeof OTHER_NAMES)[N]
  : N & keyof Classes];

/** Type of a window's parameters. */
export type ParamsOf<N> = N extends WindowName
  ? InstanceType<ClassOf<N>> extends { params: infer P }
    ? P
    : unknown
  : unknown;

/** Resource groups that stay loaded while the window is open. */
export const RESOURCES: { readonly [name in WindowName]?: readonly string[] } = {
  TreasureBowlWindowView: ['ui_treasureBowl'],
  DynamicOneYuanView3: ['ui_treasureBowl'],
  DesktopAddWindowView: ['ui_desktopShare'],
};

/** Windows of which only one can be open. Opening one of them closes the one that was open before. */
export const EXCLUSIVE: readonly WindowName[] = [
  'HomeCityView',
  'BagView',
  'RoleView',
  'ForgeView',
  'SoldierMainView',
  'PetMainView',
  'StoicMainView',
  'WarSpiritMainView',
];

type WindowClass = new () => UIViewBase;

/** Returns all registered window classes with a skin. Base classes have none. */
export function windowClasses(): Map<string, WindowClass> {
  const renamed: readonly string[] = Object.values(OTHER_NAMES);
  const found = new Map<string, WindowClass>();
  for (const fullName of classes.registered) {
    const name = fullName.slice(fullName.lastIndexOf('.') + 1);
    const type = classes.find<WindowClass & { skin?: string }>(name);
    if (type?.prototype instanceof UIViewBase && type.skin && !renamed.includes(name)) found.set(name, type);
  }
  for (const [name, className] of Object.entries(OTHER_NAMES)) {
    const type = classes.find<WindowClass>(className);
    if (type) found.set(name, type);
  }
  return found;
}
