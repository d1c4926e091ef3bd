import type { OpenFunctionData } from '#data/tables';
import type { WindowName } from '#ui/registration/views';

/**
 * Actions of links. `OPEN_PANEL` opens a window or one of its pages, such as `'DungeonView:1'`. `CHALLENGE_BOSS`
 * challenges the boss of the main stage.
 */
export const Link = { OPEN_PANEL: 3, CHALLENGE_BOSS: 10 } as const;

/**
 * IDs of the game features that unlock the pages of each window, in the order of the pages. 0: the page is unlocked
 * together with the first page. If the first page has 0, it is always unlocked.
 */
const PAGES = {
  HomeCityView: [64_010],
  RoleView: [0, 81_000, 10_061, 1001],
  ForgeView: [40_010, 40_020, 40_030, 40_060],
  PetMainView: [10_020, 0, 10_021, 10_022],
  PeriMainView: [10_070, 0, 10_071, 10_073],
  StoicMainView: [10_080, 0, 10_081, 10_082],
  SoldierMainView: [10_060, 0, 10_062, 10_063],
  WarSpiritMainView: [10_130, 0, 10_144],
  FetterMainView: [1993],
  TitleView: [20_060],
  JingMaiMainView: [20_030],
  TalismanMainView: [30_010, 0],
  TalismanSoulView: [30_060],
  RuneMainView: [30_070],
  YinYangMainView: [10_011],
  SuitMainView: [10_012],
  RebirthView: [10_050, 0],
  DiamondMainView: [10_140, 0],
  GodArmsView: [10_120, 0, 0, 10_124],
  SeekTreasureView: [10_125],
  DailyActivityMainView: [72_030, 72_031, 0, 72_032, 30_050],
  TargetGrowStackView: [90_080],
  TargetPlanStackView: [90_081],
  WelfarehallView: [0, 70_051],
  ShopIngotsView: [100_010, 0],
  ShopEquipmentView: [100_020],
  ShopSocialView: [100_030, 0, 0, 0],
  ShopTournamentView: [100_040, 0, 0, 0, 0, 0],
  FateView: [64_035, 0, 0, 0],
  FriendView: [64_032],
  GuildView: [72_020, 0, 72_022, 0],
  GuildBeastView: [70_016],
  DungeonView: [62_020, 60_020, 62_040, 62_060, 62_050],
  LimitedChallengeView: [0, 90_030, 90_031],
  CrossServerHallView: [70_012, 60_091, 60_070],
  WantedOrderMainView: [90_090, 90_100],
  WorldBossView: [60_030],
  SpecialBossView: [62_030],
  DemonSlayMainView: [62_080],
  ScrambleBossStackView: [60_080],
  CrossServerBossStackView: [70_014],
  OverLordView: [70_020],
  EncounterBattleStackView: [61_020],
  OnePunchStackView: [61_040],
  DuelKingMainView: [61_050],
  CrossServerHonorStackView: [70_017],
  BodyguardShowView: [70_011],
  ImperialExamMainView: [70_013],
  ActivityHallView: [70_018, 0],
  MonsterNianView: [70_026],
  ElevenLoginView: [73_000],
} satisfies { [W in WindowName]?: number[] };

/** IDs of features that are only a part of a page, or that players open from the list of activities. */
const GUESTS = {
  'RoleView:0': [1002, 80_011],
  'RoleView:2': [10_051],
  GuildView: [72_023],
  ActivityHallView: [62_081, 62_083],
  'ActivityHallView:1': [62_070, 70_015, 70_019],
} satisfies { [P in PanelName]?: number[] };

/** Name of a window, or of one of its pages with the page's number. */
export type PanelName = WindowName | `${WindowName}:${number}`;

type Links = Pick<OpenFunctionData, 'linkType' | 'linkProcess' | 'relateUI'>;
export const linkTo = (panel: string): Links => ({ linkType: Link.OPEN_PANEL, linkProcess: panel });

/** Link to each game feature, by its ID. If the feature is locked, the link shows a message instead. */
export const linksOf: ReadonlyMap<number, Links> = new Map([
  ...Object.entries(GUESTS).flatMap(([panel, ids]) => ids.map((id): [number, Links] => [id, linkTo(panel)])),
  ...Object.entries(PAGES).flatMap(([window, ids]) =>
    ids.flatMap((id, page): [number, Links][] => {
      if (!id) return [];
      const panels = page
        ? [`${window}:${page}`]
        : [window, ...ids.flatMap((own, at) => (at && own ? [] : `${window}:${at}`))];
      return [[id, { ...linkTo(`${window}:${page}`), relateUI: panels.join(';') }]];
    }),
  ),
]);
