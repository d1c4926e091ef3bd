/** Point on the page, in CSS pixels. */
export interface Place {
  readonly x: number;
  readonly y: number;
}

/** Current content of the screen. It contains only controls that the player can tap. */
export interface Sight {
  /** Time of the fight's clock in milliseconds. If the frame rate is low, this clock runs slower than real time. */
  readonly time: number;
  /**
   * Position of each control. The key is the control's name, or the name that guides use for it. If several controls
   * have the same name, this is the one in front.
   */
  readonly controls: Readonly<Record<string, Place>>;
  /** Controls of the bottom menu with a red point. */
  readonly redInMenu: readonly Place[];
  /** Other controls with a red point. */
  readonly red: readonly Place[];
  /** Points at which a guide's hand or a dialog asks for a tap. */
  readonly hands: readonly Place[];
  /** True while a dialog of the story is visible. */
  readonly isTalking: boolean;
  /** Names of the open windows. The main interface isn't included. */
  readonly windows: readonly string[];
  /**
   * Set while the result of a lost fight is visible. `advice` is the number of suggestions for becoming stronger, if
   * the result contains such a list.
   */
  readonly defeat?: { readonly advice?: number };
  readonly texts: readonly string[];
  /** Progress of the player. Undefined before the login and while the connection is lost. */
  readonly player?: {
    readonly level: number;
    readonly exp: number;
    readonly round: number;
    readonly task: string;
    readonly isTaskMet: boolean;
    readonly isAtBoss: boolean;
    /** True during fights of the main stage. */
    readonly isOnRoad: boolean;
    readonly chapter: number;
    /** Number of unlocked game features. */
    readonly functions: number;
  };
}

/**
 * Returns the current content of the screen. This function runs in the browser page, so it can't use anything outside
 * its own code.
 */
export function readSight(): Sight | undefined {
  const { classes } = window as any;
  const App = classes?.find('core.App');
  const { stage } = App ?? {};
  if (!stage) return undefined;
  if (App.eveningTime === undefined) {
    // Interval of the timer that scenes use, in milliseconds.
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
    // Buttons of the bottom menu have no name of their own. They get the name of the window that they open.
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

/**
 * Returns the player's level, money, items and other amounts by name. This function runs in the browser page. It also
 * works while the connection is lost.
 */
export function countHoldings(): Record<string, number> {
  const { classes } = window as any;
  const [player, bag, equips, tasks] = ['Player', 'BagItems', 'HeroEquips', 'TaskCon'].map(
    name => classes.find(name).in,
  );
  const { level, exp, gold, maxRoundId } = player;
  const holdings: Record<string, number> = { level, exp, gold, maxRoundId, tasks: tasks.doneTaskIds.length };
  // Includes the equipment that the player wears, because the game replaces it automatically when better equipment is
  // found.
  const worn = equips.getEquipInfos().flatMap(({ equip }: any) => equip ?? []);
  for (const { id, num } of [...bag.getAllItemsByPage(1), ...bag.getAllItemsByPage(2), ...worn])
    holdings[`item ${id}`] = (holdings[`item ${id}`] ?? 0) + num;
  for (const { slotId, intensifyLv, gemLv } of equips.getEquipLevelInfos())
    holdings[`forged slot ${slotId}`] = intensifyLv + gemLv;
  return holdings;
}
