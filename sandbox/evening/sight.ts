/** A place on the page, in its own pixels. */
export interface Place {
  readonly x: number;
  readonly y: number;
}

/** What a player can see at one moment. Only such controls count as a finger reaches. */
export interface Sight {
  /** Milliseconds on the clock by which fights run: where frames come slowly, it runs slower than others. */
  readonly time: number;
  /** By the name of a part, or by the name that guides know. Of several the foremost. */
  readonly controls: Readonly<Record<string, Place>>;
  /** Controls with a red point: those of the bottom menu, and all others. */
  readonly redInMenu: readonly Place[];
  readonly red: readonly Place[];
  /** Where a hand points, or a story asks for a tap. */
  readonly hands: readonly Place[];
  /** Whether a story shows a dialog. */
  readonly isTalking: boolean;
  /** Open windows beside the main interface. */
  readonly windows: readonly string[];
  /** Of a lost battle: the ways to become stronger that it names, if that is where they belong. */
  readonly defeat?: { readonly advice?: number };
  readonly texts: readonly string[];
  /** None until the player is in the game, and while his connection is lost. */
  readonly player?: {
    readonly level: number;
    readonly exp: number;
    readonly round: number;
    readonly task: string;
    readonly isTaskMet: boolean;
    readonly isAtBoss: boolean;
    /** In a fight of the main stage. */
    readonly isOnRoad: boolean;
    readonly chapter: number;
    /** So much of the game is open to him. */
    readonly functions: number;
  };
}

/** Runs in the page, so it may use nothing outside itself. */
export function look(): Sight | undefined {
  const { classes } = window as any;
  const App = classes?.find('core.App');
  const { stage } = App ?? {};
  if (!stage) return undefined;
  if (App.eveningTime === undefined) {
    // As scenes have it.
    const step = Math.floor(1000 / 24);
    App.eveningTime = 0;
    classes.find('core.TimerManager').addCycleTask(step, () => (App.eveningTime += step), null, 0, 'evening');
  }
  const canvas = document.querySelector('canvas')!.getBoundingClientRect();
  const onPage = ({ x, y }: Place) => ({
    x: canvas.left + x * stage.pageScale,
    y: canvas.top + y * stage.pageScale,
  });
  const within = (node: any, ancestor: unknown): boolean =>
    !!node && (node === ancestor || within(node.parent, ancestor));
  const reached = (node: any): Place | undefined => {
    const middle = node.toGlobal({ x: node.width / 2, y: node.height / 2 });
    return within(stage.touch.find(middle.x, middle.y), node) ? onPage(middle) : undefined;
  };

  const UI = classes.find('UI');
  const home = UI?.in.getUI('HomeView');
  const controls: Record<string, Place> = {};
  const [redInMenu, red, hands, texts]: [Place[], Place[], Place[], string[]] = [[], [], [], []];
  const PlotDialog = classes.find('PlotDialog');
  let isTalking = false;
  const visit = (node: any): void => {
    if (!node.visible) return;
    if (typeof node.text === 'string') texts.push(node.text);
    if (PlotDialog && node instanceof PlotDialog) isTalking = true;
    const points =
      node.getCurActionName?.() === 'xiaoshouzhi' ||
      (node.touchEnabled !== undefined && node.name === 'tapHint');
    if (points) hands.push(onPage(node.toGlobal({ x: 0, y: 0 })));
    const marked = 'isByo' in node && reached(node.parent);
    if (marked) (within(node, home) ? redInMenu : red).push(marked);
    // Those of the bottom menu are known by the windows that they open.
    const name = node.touchEnabled && (node.name || node.data?.className);
    const named = name && reached(node);
    if (named) controls[name] = named;
    for (const child of node.children) visit(child);
  };
  visit(stage);
  const UIName = classes.find('UIName');
  for (const name of UIName?.getNames() ?? []) {
    const control = UIName.getUI(name);
    const place = control?.stage && reached(control);
    if (place) controls[name] = place;
  }

  const windows = (UI?.registeredNames ?? []).filter(
    (name: string) => UI.in.isOpen(name) && name !== 'MainView' && name !== 'HomeView',
  );
  const own = classes.find('Login').hasLoginSucc && classes.find('Player').in;
  const task = own && classes.find('TaskCon').in?.taskList[0];
  const result = UI?.in.isOpen('BattleResultView') && UI.in.getUI('BattleResultView');
  const { failView } = result || {};
  const defeat = result?.params?.result === 2 && {
    advice: failView.currentState === '1' ? failView.strongerList.collection?.length : undefined,
  };
  const room = classes.find('SceneManager')?.in.room;
  const player = task && {
    level: own.level,
    exp: own.exp,
    round: own.stageHelp.getCurrentStage(own.maxRoundId),
    task: task.taskCfg.name,
    isTaskMet: task.canSumbit,
    isAtBoss: !!room?.isBoss,
    isOnRoad: room?.$className === 'MainRoom',
    chapter: own.mainChapterId,
    functions: classes.find('NewFunction').openFuncMap.size,
  };
  return {
    time: App.eveningTime,
    controls,
    redInMenu,
    red,
    hands,
    isTalking,
    windows,
    texts,
    defeat: defeat || undefined,
    player: player || undefined,
  };
}

/** All that the player has, as amounts by name. It runs in the page too, and also when the connection is lost. */
export function countHoldings(): Record<string, number> {
  const { classes } = window as any;
  const [player, bag, equips, tasks] = ['Player', 'BagItems', 'HeroEquips', 'TaskCon'].map(
    name => classes.find(name).in,
  );
  const { level, exp, gold, maxRoundId } = player;
  const holdings: Record<string, number> = { level, exp, gold, maxRoundId, tasks: tasks.doneTaskIds.length };
  // What is worn counts as held: better pieces are put on without a tap.
  const worn = equips.getEquipInfos().flatMap(({ equip }: any) => equip ?? []);
  for (const { id, num } of [...bag.getAllItemsByPage(1), ...bag.getAllItemsByPage(2), ...worn])
    holdings[`item ${id}`] = (holdings[`item ${id}`] ?? 0) + num;
  for (const { slotId, intensifyLv, gemLv } of equips.getEquipLevelInfos())
    holdings[`forged slot ${slotId}`] = intensifyLv + gemLv;
  return holdings;
}
