/*
 * Runs plots against a stubbed world with fake time, and checks which plots start, what their
 * steps show and what remains after they end. Shared hooks build a new world, a control called
 * `AN` and a guide function called `act` before each test. A test then logs in with its own story
 * table, sends events or taps, lets time pass and compares the visible views, the recorded `calls`
 * and the player's requests. Errors that are logged along the way are collected, and fail the test
 * after its cleanup.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import type { Stage } from '#platform/engine/Stage';
import { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { GameStatic } from '#ui/GameStatic';
import { RegisterClass } from '#ui/registration/RegisterClass';
import * as commonSkins from '#ui/skins';
import { openStage, pass } from '../testing';
import { GuideManager } from './GuideManager';
import { Plot } from './Plot';
import * as skins from './skins';
import './steps/guideSteps';
import './steps/PlotDialogStep';
import './steps/WaitConditionStep';
import type { StoryData, StoryStep } from './tables';
import { middleOf, shown, tapAt } from './testing';

let stage: Stage;
let player: TestPlayer;
let plot: Plot;
let control: Group;
let world: ReturnType<typeof newWorld>;
let errors: unknown[];
let calls: unknown[][];

/**
 * The battle conditions in the tests are compared with these values. A plot with `battleWinTrig:
 * 7` and `monsterBoShuId: '2'` starts after a victory here, but the same plot with wave '3'
 * doesn't.
 */
class Road {
  battleId = 7;
  wave = 2;
  isReady = true;
  isBoss = false;
}

/**
 * The two battle functions change the variable `world`, not the object that they belong to. They
 * therefore work only after `beforeEach` has assigned the new object to `world`.
 */
const newWorld = () => ({
  sceneId: 5,
  room: new Road(),
  isPaused: false,
  startBattleWait: () => (world.isPaused = true),
  stopBattleWait: () => (world.isPaused = false),
  updateSceneState() {},
  /** State of each task, by task ID. */
  tasks: {} as Record<number, 'ready' | 'open' | 'met' | 'done'>,
});

const wait = (ms: number) => pass(ms, vi.advanceTimersByTime);
const raise = (event: string) => App.dispatch(Events.plotEventRaised, { event });
/**
 * The step ends when `raise` sends an event with the same text. Tests use it to hold a plot at a
 * known place, and a text that is never raised keeps the step running.
 */
const until = (p_value: string): StoryStep => ({ type: '403', p_type: 0, p_value });
const line = (text: string, more?: Partial<StoryStep>): StoryStep => ({ type: '401', text, ...more });
const at = (type: string, more?: Partial<StoryStep>): StoryStep => ({ type, p_ui: 'AN', ...more });
/**
 * Returns the IDs in the order of the arguments, not in the order in which the plots have started.
 */
const running = (...ids: number[]) => ids.filter(id => plot.getRunningScript(id));
const said = () => shown('PlotDialog').map(({ dialogTxt }) => dialogTxt.text);

/**
 * The tables must be in place before the player and `Plot` are created. Avatar 1 belongs to hero
 * 2, so a line by the player has the name 我 from the player, but the portrait of hero 2. The final
 * call delivers the finished plots, and can already start plots whose conditions are met.
 */
function login(rows: StoryData[], done: number[] = []): void {
  useTables({
    StoryData: rows,
    AvatarData: [{ id: 1, heroId: 2 }],
    HeroData: [2, 3].map(id => ({ id, name: `侠${id}`, guise: id })),
    HeroResData: [2, 3].map(id => ({ id, examRes: `face${id}` })),
  });
  player = stubPlayer({ level: 5, name: '我', upAvatarId: 1 });
  plot = GameService.createGameCom(Plot, player, true);
  plot.onSyncPolt(done);
}

/** Logs in with a table that contains only a plot with these steps, and starts the plot. */
function play(steps: StoryStep[], flags?: Partial<StoryData>): void {
  // `flags` comes last and can therefore replace the defaults, but the ID must remain 1 because
  // the next line starts plot 1.
  login([{ id: 1, once: 1, steps, ...flags }]);
  plot.playPlot(1);
  wait(250);
}

beforeAll(() => {
  vi.useFakeTimers();
  classes.register('MainRoom', Road);
  stage = openStage(skins, commonSkins);
  RegisterClass.registerPlotStep();
});

beforeEach(() => {
  errors = [];
  calls = [];
  // Collects logged errors instead of printing them. Without the check in `afterEach`, a test
  // could pass although an error was caught and logged during a step.
  vi.spyOn(GameLog, 'error').mockImplementation(failure => void errors.push(failure));
  world = newWorld();
  // Reads `world.tasks` at each call. A test can therefore replace the whole object or change the
  // state of one task after the stubs have been installed.
  const is = (state: string) => (id: number) => world.tasks[id] === state;
  stub('com.SceneManager', { in: world });
  GameStatic.enteredMap = true;
  stub('com.NewFunction', { isOpen: (id: number) => id === 40, openFuncMap: new Map() });
  stub('com.TaskCon', {
    in: {
      acceptTaskIds: [],
      doneTaskIds: [],
      isTaskReady: is('ready'),
      isTaskAcceptNotFinish: is('open'),
      isTaskAcceptAndFinish: is('met'),
      checkTaskCanSumbit: is('met'),
      isTaskDone: is('done'),
    },
  });
  // Guides are placed relative to this control. With `p_pos: '5,6'`, for example, the arrow
  // appears at x = 100 + 5 and y = 200 + 6.
  control = Object.assign(new Group(), { x: 100, y: 200, width: 80, height: 60 });
  LayerManager.addLayer(Layer.BOTTOM_UI, control);
  UIName.regUI('AN', control);
  // Each call adds one list of arguments to `calls`. A call without arguments adds an empty list,
  // so it can be told apart from no call at all.
  GuideManager.regGuide('act', (...args) => calls.push(args));
});

afterEach(() => {
  GameStatic.onDisconnect();
  player.onDestroy();
  UIName.unRegUI('AN', control);
  control.parent?.removeChild(control);
  // Lets delayed work finish before the next test, such as the event that `releaseHideUI` sends
  // after 100 ms. The check for errors comes last so that it also covers this work and the
  // cleanup.
  wait(400);
  vi.restoreAllMocks();
  expect(errors).toEqual([]);
});

describe('Plot', () => {
  const task = { data: { taskId: 1 } };
  // Each row contains the changes to the plot, the event, its data and whether the plot starts.
  // Some rows fix how lists are combined: for `canAcceptTask: [1, 4]` it is enough that task 4 is
  // ready, but `needDoneTask: [3, 1]` fails because task 1 is still open. The row with `funcTrig:
  // 40` starts at level 5 in spite of `levelMax: 4`. Plot 8 is already finished, which stops it
  // with `once: 1` but not with `once: 'true'`.
  test.each<[Partial<StoryData>, string, unknown, boolean]>([
    [{ levelMin: 5, levelMax: 5 }, Events.levelChanged, {}, true],
    [{ levelMin: 6 }, Events.levelChanged, {}, false],
    [{ levelMin: 1, levelMax: 4 }, Events.levelChanged, {}, false],
    [{ funcTrig: 40, levelMax: 4 }, Events.functionOpened, { id: 40 }, true],
    [{ funcTrig: 41 }, Events.functionOpened, { id: 41 }, false],
    [{ mapTrig: 1, sceneMap: [4, 5] }, Events.sceneEntered, { sceneId: 5 }, true],
    [{ mapTrig: 1, sceneMap: [4], levelMin: 1 }, Events.levelChanged, {}, false],
    [{ areaTrig: '1,2', sceneMap: [5], levelMin: 1 }, Events.levelChanged, {}, false],
    [{ battleWinTrig: 7, monsterBoShuId: '2' }, Events.battleOver, { result: 1, battleId: 7 }, true],
    [{ battleWinTrig: 7, monsterBoShuId: '3' }, Events.battleOver, { result: 1, battleId: 7 }, false],
    [{ battleWinTrig: 7 }, Events.battleOver, { result: 2, battleId: 7 }, false],
    [{ battleLoseTrig: 7 }, Events.battleOver, { result: 2, battleId: 7 }, true],
    [{ battleTrig: 8, levelMin: 1 }, Events.levelChanged, {}, false],
    [{ needTask: [1], needReportTask: [9] }, Events.taskChanged, task, true],
    [{ needReportTask: [1] }, Events.taskChanged, task, false],
    [{ needReportTask: [2] }, Events.taskMet, { data: 2 }, true],
    [{ canAcceptTask: [1, 4] }, Events.taskAccepted, { taskId: 4 }, true],
    [{ needDoneTask: [3] }, Events.taskReported, { data: '3' }, true],
    [{ needDoneTask: [3, 1] }, Events.taskReported, { data: 3 }, false],
    [{ needDonePlot: [8] }, Events.plotFinished, { plotId: 8 }, true],
    [{ needDonePlot: [8, 9] }, Events.plotFinished, { plotId: 8 }, false],
    [{ id: 8, levelMin: 1, once: 1 }, Events.levelChanged, {}, false],
    [{ id: 8, levelMin: 1, once: 'true' }, Events.levelChanged, {}, true],
  ])(
    'a plot with the conditions %j starts after event %s with the data %j: %s',
    (row, code, data, begins) => {
      // Gives one task to each state. Task 9 has no entry, so all state checks return false for
      // it.
      world.tasks = { 1: 'open', 2: 'met', 3: 'done', 4: 'ready' };
      // `login` also sends the list of finished plots. This event must not start the plot.
      GameStatic.forbidPlotTrigTime = Number.POSITIVE_INFINITY;
      login([{ id: 1, steps: [until('x')], ...row }], [8]);
      GameStatic.forbidPlotTrigTime = 0;
      // Sends the finished plots again, now that starting is allowed. The plot must still be
      // inactive afterwards, so that a later start can only come from the event of the row.
      plot.onSyncPolt([8]);
      expect(plot.isPlotActive(row.id ?? 1)).toBe(false);
      App.dispatch(code, data);
      expect(plot.isPlotActive(row.id ?? 1)).toBe(begins);
    },
  );

  test('stories wait for forced guides and for each other, and other guides start immediately', () => {
    // The event name contains the ID, so each plot can be ended separately.
    const guide = (id: number) => [{ type: '504' }, until(`end${id}`)];
    login([
      { id: 1, levelMin: 1, forceGuide: 1, steps: guide(1) },
      { id: 2, levelMin: 1, forceGuide: 1, steps: guide(2) },
      { id: 3, levelMin: 1, once: 1, steps: [until('end3')] },
      { id: 4, levelMin: 1, dropGroupId: 9, steps: [until('end4')] },
      { id: 5, levelMin: 1, steps: guide(5) },
    ]);
    App.dispatch(Events.plotStateAsked, { callback: text => calls.push(text.split('\n').slice(0, 8)) });
    expect(calls).toEqual([
      ['【运行中剧情】', '[1]', '[5]', '【队列中剧情】', '[2]', '【等待中剧情】', '[3]', '[4]'],
    ]);
    // Records the state before it ends the plot of this turn. The wait at the start of the next
    // turn gives the next plot time to start. Nothing raises `end5`, so guide 5 is in every
    // recorded list.
    const turns = [1, 2, 3, 4].map(id => {
      wait(300);
      const now = [running(1, 2, 3, 4, 5), GameStatic.isInPlot];
      raise(`end${id}`);
      return now;
    });
    wait(300);
    expect(turns).toEqual([
      [[1, 5], false],
      [[2, 5], false],
      [[3, 5], true],
      [[4, 5], true],
    ]);
    // Only plots 3 and 4 are reported to the server. Plot 3 has `once` and plot 4 has
    // `dropGroupId`, while the guides 1 and 2 have neither and end without a request.
    expect(player.requests).toEqual([
      ['finishPlot', 3],
      ['finishPlot', 4],
    ]);
    expect([GameStatic.isInPlot, GameStatic.assistQueue.length, GameStatic.guideQueue.length]).toEqual([
      false,
      0,
      0,
    ]);
  });

  test('a story starts only after the scene has loaded', () => {
    world.room.isReady = false;
    play([until('x')]);
    expect(running(1)).toEqual([]);
    world.room.isReady = true;
    App.dispatch(Events.sceneEntered, { sceneId: 5, sceneEid: 1 });
    wait(250);
    expect(running(1)).toEqual([1]);
  });

  test("a plot's callback is called even if the plot is unknown, has no steps or is already running", () => {
    login([{ id: 1, steps: [until('x')] }, { id: 2 }]);
    // ID 9 isn't in the table, plot 2 has no steps, and the second call for plot 1 comes while it
    // is running. Each call must lead to one callback, otherwise a caller would wait forever.
    for (const id of [9, 2, 1, 1]) plot.playPlot(id, false, undefined, () => calls.push([id]));
    wait(50);
    raise('x');
    wait(50);
    expect([calls.flat(), plot.isPlotPlaying()]).toEqual([[9, 2, 1, 1], false]);
  });

  test("aborting a plot continues the fight and shows the interface, but doesn't finish the plot", () => {
    play([until('TZZD'), line('一', { p_hideUI: 1 })], { hideUI: 1, hideRoles: 1, keepNpc: '4,6' });
    raise('TZZD');
    wait(50);
    const held = () => [world.isPaused, GameStatic.hideUI, GameStatic.hideRoles, said().length];
    // The interface is hidden twice, once by the plot and once by its dialog step, so the counter
    // is 2. Both holds must be released before the counter is 0 again.
    expect([...held(), GameStatic.keepNpc]).toEqual([true, 2, 1, 1, { 4: true, 6: true }]);
    plot.getPlotPlaying()!.abort();
    wait(400);
    expect([...held(), player.requests]).toEqual([false, 0, 0, 0, []]);
  });

  test.each([
    ['queued', 100],
    ['running', 300],
  ])('a lost connection ends a %s story, which starts again after the next login', (_, ms) => {
    // Both steps name the function `act`. The empty `calls` after the disconnection shows that an
    // interrupted step doesn't count as finished.
    const rows = [
      { id: 1, levelMin: 1, once: 1, hideUI: 1, steps: [line('一', { p_cbname: 'act' })] },
      { id: 2, levelMin: 1, once: 1, steps: [at('501', { p_cbname: 'act' })] },
    ];
    login(rows);
    wait(ms);
    GameStatic.onDisconnect();
    player.onDestroy();
    wait(300);
    expect([calls, player.requests, said(), shown('FocusRect'), GameStatic.hideUI]).toEqual([
      [],
      [],
      [],
      [],
      0,
    ]);
    // The same rows must start again because no `finishPlot` request was sent for them.
    login(rows);
    wait(1300);
    expect([said(), shown('FocusRect').length]).toEqual([['一'], 1]);
  });
});

describe('plot steps', () => {
  // Each row contains the condition and the action that meets it. The event `toString` has the
  // name of a method that plain objects inherit, so a lookup by event name must not find inherited
  // members. The task row changes the state before it sends the event, because the step asks for
  // the state again when the event arrives.
  test.each<[string, Partial<StoryStep>, () => unknown]>([
    ['an event', { p_type: 0, p_value: 'toString' }, () => raise('toString')],
    ['a scene', { p_type: 1 }, () => App.dispatch(Events.sceneEntered, { sceneId: 1, sceneEid: 1 })],
    ['a touch', { p_type: 4 }, () => [stage.touch.begin(1, 1), stage.touch.cancel()]],
    ['a control', { params: 'type:5,value:"AN"' }, () => (control.visible = true)],
    [
      'a task',
      { p_type: 8, p_value: 3 },
      () => [(world.tasks[3] = 'met'), App.dispatch(Events.taskMet, { data: 3 })],
    ],
    [
      'a pet',
      { p_type: 9, p_value: 'pet' },
      () => [
        stub('PetCon', { in: { petSysInfo: { isActivateAny: true } } }),
        App.dispatch<string>(Events.petActivated),
      ],
    ],
  ])('a step of type 403 waits for %s', (_, step, happen) => {
    // The step that waits for a control would otherwise end in its first frame, because the
    // control is visible by default.
    control.visible = false;
    play([{ type: '403', p_cbname: 'act', ...step }]);
    // None of these events may end a step: the name is wrong, task 3 isn't met yet and no pet data
    // exists yet.
    raise('other');
    App.dispatch(Events.taskMet, { data: 3 });
    App.dispatch<string>(Events.petActivated);
    wait(100);
    expect(calls).toEqual([]);
    // The second round must have no effect. If a listener or a frame task remained, `act` would be
    // called twice.
    for (let twice = 0; twice < 2; twice++) {
      happen();
      wait(150);
    }
    expect([calls, plot.donePlotIds]).toEqual([[[]], [1]]);
  });

  test('the battle continues when all pauses have ended', () => {
    // `KSZD` ends the pause but not the step that waits for it. The plot is therefore still
    // running at the end, although the battle continues.
    play([until('TZZD'), until('TZZD'), { type: '404', p_type: 1 }, until('KSZD')]);
    const states = ['TZZD', 'TZZD', 'KSZD'].map(event => {
      raise(event);
      wait(50);
      return world.isPaused;
    });
    expect([states, running(1)]).toEqual([[true, true, false], [1]]);
  });

  test.each([
    ['*', []],
    ['>', [3]],
    ['2,own', [4]],
  ])('a step that skips "%s" leaves the steps %j running', (p_tag, left) => {
    // The three waiting steps have the numbers 2, 3 and 4, and only step 3 has a tag. `*` ends all
    // of them, `>` spares the tagged one, and `2,own` ends step 2 by its number and step 3 by its
    // tag. `index` starts at 0, hence the + 1 below.
    const beside = (tag?: string) => ({ ...until('never'), after: '1', tag });
    play([{ type: '406' }, beside(), beside('own'), beside(), { type: '407', after: '1', p_tag }]);
    expect(plot.filterDoingSteps('403').map(({ index }) => index + 1)).toEqual(left);
  });

  test("skipping a plot still sends its events, but stops at a step that can't be skipped", () => {
    // `a` is applied when the step starts, and `b` with `onFinish` when it ends. Skipping must
    // apply `b` too, or the interface would keep the state from the middle of the step.
    const p_updateUI = { a: { visible: false }, b: { visible: true, onFinish: true } };
    play([
      { ...until('x'), p_updateUI },
      { type: '406', p_event: 'TZJQWC:8' },
      { ...until('x'), p_unskin: 1 },
    ]);
    expect(Object.keys(plot.plotStepUIParam)).toEqual(['a']);
    App.dispatch(Events.plotSkipped, {});
    wait(50);
    expect([Object.keys(plot.plotStepUIParam), plot.donePlotIds]).toEqual([['a', 'b'], [8]]);
    // The plot has stopped at its third step, which has `p_unskin`. Plot 8 is finished by the
    // event of the second step, although that step was skipped before it started.
    expect(String(plot.getPlotPlaying())).toBe('[1](3)');
  });

  test('a guide function gets its registered arguments, or else the arguments of the step', () => {
    const { callback } = GuideManager.getGuide('act')!;
    GuideManager.regGuide('fixed', callback, undefined, ['own']);
    GuideManager.regGuide('made', callback, undefined, number => [number * 2]);
    // `closed` isn't registered, so its step ends without a call. For `made`, the registered
    // function receives the 4 from the step and returns 8 as the argument.
    play(['act', 'closed', 'fixed', 'made'].map(p_cbname => ({ type: '406', p_cbname, p_cbargs: [4] })));
    expect([calls, plot.donePlotIds]).toEqual([[[4], ['own'], [8]], [1]]);
  });
});

describe('guides', () => {
  test('the frame of a guide follows its control, and receives the taps instead of the control', async () => {
    control.addListener('tap', () => calls.push(['control']));
    play([at('501', { p_cbname: 'act', p_cbargs: ['guide'] })]);
    // Moves and widens the control while the guide is visible. The frame must take over the new
    // values without a restart of the step.
    Object.assign(control, { x: 300, width: 120 });
    const cover = Object.assign(new Group(), { width: 750, height: 1206 });
    LayerManager.addLayer(Layer.DIALOG, cover);
    wait(50);
    expect(shown('FocusRect')).toMatchObject([{ x: 300, y: 200, width: 120, height: 60 }]);
    // The cover is in a higher layer and receives this tap, so the guide must not end.
    tapAt(middleOf(control));
    wait(50);
    expect(calls).toEqual([]);
    cover.parent!.removeChild(cover);
    // Moves the control in front of the guide's frame, as if the control's window had been opened again.
    LayerManager.addLayer(Layer.BOTTOM_UI, control);
    // A second tap at the same place doesn't count if it hits another control.
    wait(400);
    tapAt(middleOf(control));
    // The step must end without waiting for the next frame.
    await Promise.resolve();
    expect([calls, shown('FocusRect'), GuideManager.existRelateUI('AN')]).toEqual([[['guide']], [], false]);
  });

  test.each([
    [0, [false, true]],
    [1, [true, true]],
    [2, [false, false]],
  ])(
    'press mode %i decides whether a guide has ended after the start and after the end of a touch: %j',
    (p_press, ends) => {
      // The touch is 40 pixels to the right of and below the corner of the control. Mode 0 ends
      // the guide when the touch ends, mode 1 as soon as it begins, and mode 2 does neither.
      play([at('501', { p_press, p_rect: '10,10,30,30' })]);
      const states = (['begin', 'end'] as const).map(touch => {
        stage.touch[touch](140, 240);
        wait(50);
        return plot.isPlotDone(1);
      });
      expect(states).toEqual(ends);
    },
  );

  test.each([
    [0, { starts: 1, arrows: 1, isDone: false }],
    [1, { starts: 1, arrows: 0, isDone: true }],
    [2, { starts: 2, arrows: 1, isDone: false }],
  ])('hide method %i decides what happens when the control of a guide disappears: %j', (p_hide, expected) => {
    // The first step only counts starts. Mode 2 expects a count of 2, because the plot runs again
    // from its first step, while mode 0 shows the arrow again in the same run.
    play([{ type: '406', p_cbname: 'act' }, at('505', { p_hide, p_pos: '5,6', p_direction: 2 })]);
    expect(shown('Arrow')).toMatchObject([{ x: 105, y: 206, rotation: 180 }]);
    control.visible = false;
    wait(50);
    expect(shown('Arrow')).toEqual([]);
    control.visible = true;
    wait(50);
    expect({ starts: calls.length, arrows: shown('Arrow').length, isDone: plot.isPlotDone(1) }).toEqual(
      expected,
    );
  });

  test('a step that closes guides (type 504) only closes the given kinds in its own plot, and ends their steps', () => {
    const all = ['501', '503', '505'].map(type =>
      at(type, { after: '1', p_cbname: 'act', p_cbargs: [type] }),
    );
    // The steps of types 501, 503 and 505 run side by side. The last step closes only the last two
    // kinds, so the frame of type 501 remains. The hint of plot 2 also remains because it belongs
    // to another plot.
    login([
      {
        id: 1,
        levelMin: 1,
        steps: [{ type: '406' }, ...all, { ...until('x'), after: '1' }, { type: '504', p_flag: 12 }],
      },
      { id: 2, levelMin: 1, steps: [at('503', { text: '{color:#ff0000}看{/color}这里' })] },
    ]);
    wait(50);
    raise('x');
    wait(50);
    expect([calls.flat(), shown('FocusRect').length, shown('Arrow').length]).toEqual([['503', '505'], 1, 0]);
    expect(shown('BustHint').map(({ text }) => text.text)).toEqual(['看这里']);
  });
});

describe('dialog lines', () => {
  const anywhere = { x: 400, y: 100 };

  test('consecutive dialog lines use the same panel, and close after a tap or after their duration', () => {
    play([
      line('{color:#ff0000}一二{/color}三四', { actor: 3 }),
      line('五', { p_side: 1, p_duration: 3000 }),
    ]);
    const [panel] = shown('PlotDialog');
    // The text appears gradually, and only 一二 is visible at this time. The tap comes too early and
    // must neither close the line nor complete its text.
    wait(550);
    tapAt(anywhere);
    expect([said(), panel.nameTxt1.text, panel.tapHint.visible]).toEqual([['一二'], '侠3', false]);
    wait(500);
    expect(said()).toEqual(['一二三四']);
    tapAt(anywhere);
    // The duration of 3000 ms doesn't begin with the tap. The second line is still open after 3900
    // ms and has closed 500 ms later.
    wait(3900);
    expect([shown('PlotDialog')[0] === panel, panel.alpha, said()]).toEqual([true, 1, ['五']]);
    expect([panel.leftGroup.visible, panel.nameTxt2.text, plot.isPlotDone(1)]).toEqual([false, '我', false]);
    wait(500);
    expect([said(), plot.isPlotDone(1)]).toEqual([[], true]);
  });

  test('skipping a dialog line also skips all later lines of the plot, but no other steps', () => {
    // The skip ends the first two lines, then the plot waits at step 3. The last line starts only
    // after `x`, finds the skipped line before it and ends without a tap.
    play([line('一'), line('二'), until('x'), line('三')]);
    wait(1600);
    tapAt(middleOf(shown('PlotDialog')[0].jumpBtn1));
    wait(400);
    expect([said(), String(plot.getPlotPlaying())]).toEqual([[], '[1](3)']);
    raise('x');
    wait(50);
    expect(plot.donePlotIds).toEqual([1]);
  });

  test("the last line of a task's dialog has no skip button, but a tap closes the line", () => {
    // The only step is also the last one, and the task state makes the plot a task dialog. Both
    // together remove the skip button.
    login([{ id: 1, steps: [line('一')] }]);
    App.dispatch(Events.plotWanted, { plotId: 1, taskState: { taskId: 1, state: 1 } });
    wait(1300);
    expect(shown('PlotDialog')[0].jumpBtn1.visible).toBe(false);
    tapAt(anywhere);
    wait(400);
    expect([said(), plot.isPlotPlaying()]).toEqual([[], false]);
  });

  test.each([
    [Events.dialogWanted, 1100],
    [Events.bubbleWanted, 500],
  ])('the callback of a dialog line can show the next line (event %s, %i ms)', (code, ms) => {
    login([]);
    // Each callback opens the next line while the previous one is still closing. The chain stops
    // at 2, so two taps must give exactly 0, 1 and 2.
    const say = (count: number) => {
      calls.push([count]);
      const next = { text: '话', actorId: 0, side: 0, duration: 0, y: 900, callback: () => say(count + 1) };
      if (count < 2) App.dispatch(code, next);
    };
    say(0);
    for (let taps = 0; taps < 2; taps++) {
      wait(ms);
      tapAt(anywhere);
    }
    expect(calls.flat()).toEqual([0, 1, 2]);
  });

  test('a new speech bubble moves the older bubbles up, and all bubbles disappear when a plot ends', () => {
    login([]);
    for (const side of [0, 1, 0, 1]) {
      App.dispatch(Events.bubbleWanted, {
        text: '话',
        actorId: 3,
        side,
        duration: 0,
        y: 700,
        callback: () => calls.push([side]),
      });
      wait(500);
    }
    const bubbles = shown('PlotChatDialogItemL').map(({ x, y, alpha }) => [x, y, alpha]);
    // Each new bubble moves the older ones up by 200 pixels. After four bubbles, the oldest is at
    // 520 - 3 * 200 = -80 and is transparent.
    expect(bubbles).toEqual([
      [45, -80, 0],
      [45, 120, 1],
      [45, 320, 1],
      [45, 520, 1],
    ]);
    App.dispatch(Events.plotScriptReleased);
    wait(400);
    expect([calls.length, LayerManager.getLayer(Layer.PLOT_DIALOG).children]).toEqual([4, []]);
  });
});
