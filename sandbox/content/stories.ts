import { type StoryData, type StoryStep, WAIT_STEP, Wait } from '#hud/plot/tables';
import { group, table } from './table';
import { mainLine } from './tasks/main';

// Tutorial hints for the first tasks of a new player. Players can ignore them. Each hint belongs to a task that is open
// or completed. The hint disappears when the task changes, or when the next hint starts.

/** Maximum player level for hints. */
const LAST_LEVEL = 15;
/** First level at which players must tap a button to reach the next one. */
const BY_HAND = 10;
const newcomer = { once: 1, levelMin: 1, levelMax: LAST_LEVEL };

/** ID of the character who speaks the hints. */
const GUIDE = 31;
export const guide = table('HeroData', [{ id: GUIDE, name: '云笙', rarity: 1, guise: GUIDE }]);
export const guideLook = table('HeroResData', [{ id: GUIDE, examRes: 'npc_nv_5' }]);
/** Portraits for the first dialog. They are loaded at the start, because the dialog appears immediately. */
export const faces = group(
  'common',
  Object.fromEntries(
    ['npc_nv_5', 'avatar_1', 'avatar_2'].map(name => [`face_${name}`, `assets/res/ui/exam/${name}.png`]),
  ),
);

/** Returns the ID of a task by its name. Returns -1 for an unknown name, which `contentFaults` reports. */
const task = (name: string): number => mainLine.find(row => row.name === name)?.id ?? -1;
const FIRST_FIGHT = task('初入江湖');
const OPEN_BAG = task('背包初探');
const WEAR = task('佩剑在身');
const FIRST_BOSS = task('山道拦路');
const WEAR_MORE = task('披坚执锐');
const RISE = task('小有所成');
const FORGE = task('千锤百炼');
const MORE_BOSSES = task('斩妖除魔');
const SECOND_CHAPTER = task('青蛟寒泽');

// Steps

const waitFor = (p_type: number, p_value: string | number): StoryStep => ({
  type: WAIT_STEP,
  p_type,
  p_value,
});
const event = (name: string) => waitFor(Wait.EVENT, name);
const met = (taskId: number) => waitFor(Wait.TASK, taskId);
const shown = (name: string) => waitFor(Wait.CONTROL, name);
const endAll: StoryStep = { type: '407', p_tag: '*' };
/** Step without an effect. It marks the story as a hint, so that other stories don't wait for its end. */
const aside: StoryStep = { type: '504', p_flag: 0 };

/** Event at the start of each story. It ends running hints and dialogs. */
const NEXT = 'XYYD';
export const begin: StoryStep = { type: '406', tag: 'begin', p_event: NEXT };
const fromBegin = (step: StoryStep): StoryStep => ({ ...step, after: 'begin' });

/** Colours the words between two asterisks. */
const marked = (text: string) => text.replace(/\*(.+?)\*/g, '{color:#b5341f}$1{/color}');

/**
 * Control that a hint points at, with the positions of the hint's parts. All positions are relative to the control's
 * upper left corner.
 */
interface Place {
  readonly p_ui: string;
  /** Position of the hand's fingertip. */
  readonly tip?: string;
  /** Rotation of the hand in steps of 90°. It keeps the hand inside the screen. */
  readonly turns?: number;
  readonly words?: string;
  /** Position and size of the highlighted part of the control. */
  readonly rect?: string;
}

const CONTROLS = {
  // Texts on the main stage are below the task and the icons, above the fighters, and beside the player's title. Hands
  // don't cover the text of the control.
  task: { p_ui: 'ZJM-ZXRW', tip: '180,80', words: '316,314' },
  bag: { p_ui: 'BB-BBAN' },
  forge: { p_ui: 'DZAN' },
  role: { p_ui: 'RWAN' },
  boss: { p_ui: 'ZJM-TZGQAN', tip: '170,52' },
  /** Highlights only the check box, so that its label stays readable. */
  auto: { p_ui: 'ZDZDAN', rect: '-2,8,42,44' },
  // The text of this hint is above the button and the boss.
  skill: { p_ui: 'ZJM-JN4', words: '-260,-540' },
  /** The hint at the close button has no text, because each window has this button. */
  close: { p_ui: 'GBAN', tip: '26,14', turns: 1 },
  wear: { p_ui: 'ZJ-ZB-YJHZAN', tip: '330,50' },
  rise: { p_ui: 'ZJ-ZB-SJAN', tip: '112,50' },
  intensify: { p_ui: 'DZ-QH-QHAN', tip: '330,50' },
  call: { p_ui: 'GQQZ-TZAN', tip: '190,48' },
  /** Start button in the window with the prizes. */
  start: { p_ui: 'KSYXMB-KSYXAN', tip: '150,56' },
} satisfies Record<string, Place>;

type Control = keyof typeof CONTROLS;

function say(control: Control, text: string): StoryStep {
  const { p_ui, words }: Place = CONTROLS[control];
  return { type: '503', p_ui, p_pos: words, actor: GUIDE, text: marked(text) };
}

/** Returns a step that shows a hand until the story ends. The player can tap as often as needed. */
function hand(control: Control): StoryStep {
  const { p_ui, tip, turns }: Place = CONTROLS[control];
  return { type: '505', p_ui, p_pos: tip, p_direction: turns };
}

const point = (control: Control, text: string) => [say(control, text), hand(control)];

/** Returns a step that waits for a tap on the control, then calls the control's function. */
function tapOn(control: Control, p_cbname: string, ...p_cbargs: unknown[]): StoryStep {
  const { p_ui, rect }: Place = CONTROLS[control];
  return { type: '501', p_ui, p_rect: rect, p_cbname, p_cbargs };
}

// Stories

type When = Omit<StoryData, 'id' | 'steps'>;

/**
 * Returns a hint. All parts of `shows` start together. Each part is visible while its control is visible. The hint ends
 * when one of the events in `ends` has occurred. An entry of `ends` can be a list of steps, which run one after the
 * other.
 */
function hint(id: number, when: When, shows: StoryStep[], ends: (StoryStep | StoryStep[])[]): StoryData {
  const races = [...ends, event(NEXT)].flatMap(end => {
    const [first, ...next] = [end].flat();
    return [fromBegin(first), ...next, endAll];
  });
  return { id, ...newcomer, ...when, steps: [begin, ...shows.map(fromBegin), ...races] };
}

/**
 * Returns a story without visible steps. It ends when the events `names` have occurred in this order. Other stories can
 * wait for its end.
 */
function cue(id: number, when: When, ...names: string[]): StoryData {
  return { id, ...newcomer, ...when, steps: [aside, ...names.map(event)] };
}

/** Steps that pause the fight until the story has ended. */
export const holdFight: StoryStep[] = [event('TZZD'), { type: '406', after: 'begin', p_event: 'TZZD' }];

/**
 * Returns a dialog during which the fight is paused. The next line appears automatically. If another story starts, all
 * remaining lines are skipped.
 */
function talk(id: number, when: When, lines: readonly (readonly [actor: number, text: string])[]): StoryData {
  const said = lines.map(
    ([actor, text]): StoryStep => ({
      type: '401',
      actor,
      text: marked(text),
      p_side: actor ? 0 : 1,
      p_duration: 6000,
    }),
  );
  const cut = [fromBegin(event(NEXT)), ...said.map(() => endAll)];
  return { id, ...newcomer, ...when, steps: [begin, ...holdFight, ...said, endAll, ...cut] };
}

/** Returns a hint that leads back from a window to the completed task, whose reward the player can claim. */
function handIn(id: number, when: When, ...words: StoryStep[]): StoryData {
  return hint(id, when, [...words, hand('close')], [tapOn('task', 'HomeTaskView.onTaskClick')]);
}

/** ID of the first story. Its window shows the prizes and a start button. */
const START = 20_000;
const GREETING = 20_001;
const BOSS_READY = 20_040;
const BOSS_CALLED = 20_042;
const SKILL_SHOWN = 20_043;
const [NEXT_BOSS_CALLED, SKILL_AGAIN] = [20_046, 20_047];
const AUTO_SHOWN = 20_060;
const FORGE_FOUND = 20_070;
const BAR_FULL = 20_074;
const RISE_SHOWN = 20_075;

const trySkill = say('skill', '首领皮糙肉厚，\n快放*绝技*！');
const useSkill = tapOn('skill', 'HomeSkillItem.reqUseSkill', 4);

export const stories = table('StoryData', [
  talk(GREETING, { needTask: [FIRST_FIGHT], needReportTask: [FIRST_FIGHT] }, [
    [GUIDE, '少侠，可算等到你了！\n落霞山闹起了妖怪，山下夜里都不敢点灯。'],
    [0, '既然路过，就没有袖手旁观的道理。\n该从哪里下手？'],
    [GUIDE, '沿路的小妖，你自会出手应付。\n只管跟着左上角的*任务*走，\n要紧处我来提醒你。'],
  ]),
  {
    id: START,
    ...newcomer,
    needDonePlot: [GREETING],
    dropGroupId: 12,
    // The fight starts when the player taps the button, or when the window closes automatically.
    steps: [begin, ...holdFight, { ...hand('start'), p_hide: 1 }, endAll, fromBegin(event(NEXT)), endAll],
  },
  handIn(
    20_010,
    { needReportTask: [FIRST_FIGHT], needDonePlot: [GREETING] },
    say('task', '好身手！\n*点一下任务*，领取奖励。'),
  ),

  hint(
    20_020,
    { needTask: [OPEN_BAG] },
    [say('task', '战利品都收在*背包*里，\n打开看看吧。')],
    [tapOn('bag', 'BottomMenuView.tabItemTap', 'BagView'), met(OPEN_BAG)],
  ),
  handIn(20_021, { needReportTask: [OPEN_BAG] }, say('task', '再*点任务*领奖，\n下一件事就来了。')),

  hint(
    20_030,
    { needTask: [WEAR] },
    [...point('task', '空手可打不过大妖。\n*点任务*，去*一键穿戴*。'), hand('wear')],
    [met(WEAR)],
  ),
  handIn(20_031, { needReportTask: [WEAR] }, say('task', '这才像个侠客！\n再*点任务*领奖。')),

  cue(BOSS_READY, { needTask: [FIRST_BOSS] }, 'GQBOSSKTZ'),
  hint(
    20_041,
    { needTask: [FIRST_BOSS], needDonePlot: [BOSS_READY] },
    [say('task', '上方的红条一满，\n就能*挑战首领*过关。'), hand('boss'), hand('call')],
    [met(FIRST_BOSS)],
  ),
  // Waits for `GQBOSSKTZ` first, because `TZGQBOSS` also occurs if the player challenges the boss too early.
  cue(BOSS_CALLED, { needTask: [FIRST_BOSS, MORE_BOSSES] }, 'GQBOSSKTZ', 'TZGQBOSS'),
  hint(
    SKILL_SHOWN,
    { needDonePlot: [BOSS_CALLED] },
    [trySkill],
    [[useSkill, { type: '406', p_event: `TZJQWC:${SKILL_AGAIN}` }], event('ZDJSH')],
  ),
  // Shows the hint about the skill again at the next boss, because the first boss may have died before the player could
  // use the skill.
  cue(NEXT_BOSS_CALLED, { needDonePlot: [SKILL_SHOWN] }, 'GQBOSSKTZ', 'TZGQBOSS'),
  hint(SKILL_AGAIN, { needDonePlot: [NEXT_BOSS_CALLED] }, [trySkill], [useSkill, event('ZDJSH')]),
  // Only shows hands, because the player has already read the texts.
  hint(
    20_044,
    { needTask: [FIRST_BOSS], needDonePlot: [SKILL_SHOWN] },
    [hand('boss'), hand('call')],
    [met(FIRST_BOSS)],
  ),
  handIn(20_045, { needReportTask: [FIRST_BOSS] }),

  hint(20_050, { needTask: [WEAR_MORE] }, [hand('task'), hand('wear')], [met(WEAR_MORE)]),
  handIn(20_051, { needReportTask: [WEAR_MORE] }),

  hint(
    AUTO_SHOWN,
    { needTask: [RISE, MORE_BOSSES] },
    [say('task', '勾上*自动挑战*，\n一关接一关，升级更快。')],
    [tapOn('auto', 'BattleView.autoFight', true), event('TZGQBOSS')],
  ),
  handIn(20_063, { needReportTask: [RISE] }),

  hint(
    FORGE_FOUND,
    { funcTrig: 40_010, needTask: [FORGE] },
    [say('task', '*锻造*开张了！\n去*点强化*，战力立涨。')],
    [tapOn('forge', 'BottomMenuView.tabItemTap', 'ForgeView'), shown('DZ-QH')],
  ),
  hint(
    20_071,
    { needTask: [FORGE], needDonePlot: [FORGE_FOUND] },
    [hand('task'), hand('intensify')],
    [met(FORGE)],
  ),
  handIn(20_072, { needReportTask: [FORGE] }, say('task', '往后跟着*任务*走便是。\n少侠，慢慢来！')),

  // Explains the level-up button, unless the player has already used it. Players reach the earlier levels
  // automatically.
  {
    id: BAR_FULL,
    ...newcomer,
    levelMin: BY_HAND,
    levelMax: BY_HAND,
    needDoneTask: [FORGE],
    steps: [aside, shown('JYT-KSJ')],
  },
  hint(
    RISE_SHOWN,
    { needDonePlot: [BAR_FULL], levelMax: BY_HAND },
    [say('task', '经验满了！从今往后，\n要去*角色*里点*升级*。')],
    [tapOn('role', 'BottomMenuView.tabItemTap', 'RoleView')],
  ),
  {
    id: 20_076,
    ...newcomer,
    needDonePlot: [RISE_SHOWN],
    steps: [begin, { ...hand('rise'), p_hide: 1 }, endAll, fromBegin(event(NEXT)), endAll],
  },

  // Reminds the player to switch on the automatic challenge. It was switched off at the end of the first chapter.
  hint(
    20_080,
    { needTask: [SECOND_CHAPTER], levelMax: undefined },
    [say('task', '新地界也勾上*自动挑战*，\n一关接一关，不必再点。')],
    [tapOn('auto', 'BattleView.autoFight', true), event('TZGQBOSS')],
  ),

  // Ends the current hint when the player is above the maximum level for hints.
  { id: 20_099, once: 1, levelMin: LAST_LEVEL + 1, steps: [aside, begin] },
]);
