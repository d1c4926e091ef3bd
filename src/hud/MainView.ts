import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import type { AppEvents, EventCode } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { isRunning, OnGoing } from '#player/activities/ActivityInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { SettingManager } from '#player/SettingManager';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { inTurn } from '#ui/inTurn';
import { LinkUtils } from '#ui/links/LinkUtils';
import { mainRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { EquipWearPromptMgr } from './EquipWearPromptMgr';
import { followTeam } from './followTeam';
import {
  type HomeItem,
  isShown,
  type MovedBy,
  obeysRule,
  plotUI,
  readHomeItems,
  ShowTime,
  showTypeOf,
  updateItemPos,
} from './homeItems';
import { leaveScene } from './leaveScene';
import { MiddleButtons } from './MiddleButtons';
import { MoneyBar } from './MoneyBar';
import { Plot } from './plot/Plot';
import type { MainViewSkin } from './skins';
import type { LoginPopUp } from './tables';

/** Milliseconds in which the player's power counts up to its new value. */
const POWER_COUNT_TIME = 1000;
/** Key of the setting with the numbers of the login pop-ups that the player has seen. */
const POP_UPS = 'loginPopUI';
/** ID of the text that explains the three-camp city. */
const CAMP_HELP = 1000;
/**
 * Key of the view that announces a new skill. This view isn't updated when a boss appears or leaves, because
 * an update restarts its animation.
 */
const ANNOUNCED_SKILL = 'SkillActiveView';

/**
 * For each event, the parts of the main interface that are updated immediately. The parts are named by their
 * key in `HomeItemData`.
 */
const NOW: Readonly<Record<string, readonly string[]>> = {
  [Events.planIdChanged]: ['HomeWakeBtn'],
  [Events.plansChanged]: ['HomeWakeBtn'],
  [Events.privateLinesChanged]: ['messagebtn'],
  [Events.cityLifeChanged]: ['ReliveView'],
  [Events.remindersChanged]: ['ActivityRemindView'],
  [Events.darkTowerFight]: ['backBtn'],
  [Events.soulTowerFight]: ['backBtn'],
};
/**
 * For each event, the parts of the main interface that are updated with a short delay. Several events then
 * cause only one update.
 */
const LATER: Readonly<Record<string, readonly string[]>> = {
  [Events.avatarSkillOpened]: [ANNOUNCED_SKILL],
  [Events.functionsSynced]: ['FuncView'],
  [Events.functionOpened]: ['FuncView'],
  [Events.functionClosed]: ['FuncView'],
  [Events.tasksKnown]: ['HomeTaskView'],
  [Events.tasksChanged]: ['HomeTaskView'],
  [Events.taskReported]: ['HomeTaskView'],
  [Events.examKnown]: ['ImperialExamRemindView'],
  [Events.examPhaseChanged]: ['ImperialExamRemindView'],
};
/**
 * Part of the main interface that is updated when a game feature opens or closes, by the feature's `funcId`.
 */
const BY_FUNCTION: Readonly<Record<number, string>> = {
  [Feature.IMPERIAL_EXAM]: 'ImperialExamRemindView',
  [Feature.DIAMONDS]: 'HomeDiamondView',
  [Feature.REWARD_BOX]: 'HomeRewardBoxView',
  [Feature.PLANS]: 'HomeWakeBtn',
};

/** Functions that are called after an event, by event. */
const HANDLERS: Readonly<Record<string, (view: MainView, data: any) => void>> = {
  [Events.iosPayLvChanged]: view => view.updatePay(),
  [Events.powerChanged]: (view, { now, old }) => view.updatePower(now, old),
  [Events.moneyChanged]: (view, change) => view.money.onChange(change),
  [Events.windowOpened]: view => view.updateFullStyle(),
  [Events.sceneLoading](view) {
    // `sceneLoading` is sent before and after a scene is loaded. Ignores the first of these events, because
    // the previous scene is still visible then.
    const { room, city } = SceneManager.in;
    if ((room ?? city)?.isReady === false) return;
    callAhead(view.update, view);
  },
  [Events.sceneDestroyed](view, { sceneType }) {
    if (ConstD.isRoom(sceneType) && SceneManager.in.city) callAhead(view.update, view);
  },
  [Events.bossShown]: view => view.onBossInfo(),
  [Events.campPointsChanged](view, { eid }) {
    if (ownCampAgent()?.$eid === eid) view.updatePoint();
  },
  [Events.mailRedAsked]: view => view.updateMail(),
  [Events.inTeamChanged]: view => view.updateTeam(),
  [Events.campNodeChanged]: view => view.updateTeam(),
  [Events.campWalkChanged]: view => view.updateTeam(),
  [Events.openActivitiesChanged]: view => view.updateNotices(),
  [Events.functionOpened]: (view, { id }) => view.updateLater(BY_FUNCTION[id]),
  [Events.functionClosed]: (view, { id }) => view.updateLater(BY_FUNCTION[id]),
  [Events.windowClosed]: view => view.updateFullStyle(),
  [Events.plotUIUpdated](view) {
    for (const key of Object.keys(Plot.instance?.plotStepUIParam ?? {})) view.updateItemByKey(key);
  },
  [Events.worldBossEntryChanged]: view => view.updateWorldBoss(),
} satisfies { [C in EventCode]?: (view: MainView, data: AppEvents[C]) => void };

/** Returns the player's own agent if the player is in the three-camp city. */
function ownCampAgent() {
  const city = SceneManager.in.city;
  return isA(city, 'ThreeCity')
    ? (city.getAgentByRid(ownRid()) as Of<'ThreeCityAgent'> | undefined)
    : undefined;
}

export interface MainView extends PartsOf<typeof MainViewSkin> {}

/**
 * Main interface, which is in front of every scene. The table `HomeItemData` lists its parts, their positions
 * and the scenes in which they are visible.
 */
export class MainView extends UIView {
  static override skin = 'MainViewSkin';
  override layerIndex = Layer.BOTTOM_UI;
  override modal = false;
  // The view is only closed when the connection ends. It is destroyed then, and the next login creates a new
  // view.
  override autoDestroy = true;

  readonly money = new MoneyBar(this);
  #items: readonly HomeItem[] = [];
  #byKey = new Map<string, HomeItem>();
  /**
   * Functions that update one part of the main interface, by the part's key. `later` calls the same function
   * only once per frame.
   */
  readonly #refreshes = new Map<string, () => void>();
  #middle: MiddleButtons | undefined;
  #wearPrompt: EquipWearPromptMgr | undefined;
  #hasPoppedUp = false;
  readonly #powerUp = new EffectSlot();

  constructor() {
    super();
    this.touchEnabled = false;
    this.commands = [...new Set([NOW, LATER, HANDLERS].flatMap(Object.keys))];
    this.stretch();
  }

  protected override initUI(): void {
    PlatformUtils.checkExchangeGoods();
    this.#items = readHomeItems();
    this.#byKey = new Map(this.#items.map(item => [item.key, item]));
    this.mailBtn.funcId = Feature.MAIL;
    this.worldBossBtn.funcId = Feature.WORLD_BOSSES;
    for (const icon of [this.mailBtn, this.worldBossBtn]) icon.updateIfReady();
    this.#middle = new MiddleButtons(this.middleBtnGrp, [this.teamBtn, this.worldBossBtn, this.mailBtn]);
    this.#wearPrompt = new EquipWearPromptMgr(this);
  }

  protected override addUI(): void {
    super.addUI();
    this.money.bind();
    this.addL(this.messagebtn, 'tap', this.#openMessage);
    this.addL(this.teamBtn, 'tap', followTeam);
    this.addL(this.rewardPreBtn, 'tap', () => UI.in.openUI('RewardPreView'));
    this.addL(this.scoreRankBtn, 'tap', () => UI.in.openUI('TroubledBattleScoreRankView'));
    this.addL(this.threeHelpBtn, 'tap', () => UI.in.openUI('IntroductionView', { msgId: CAMP_HELP }));
    this.onTap(this.backBtn, this.backTapHandler);
    this.regUI(this.backBtn, 'ZJM-TCAN');
    this.regGuide('MainView.backTapHandler', this.backTapHandler);
  }

  override update(): void {
    if (!this.isEntered) return;
    this.updateAll();
    this.#popUp();
  }

  override command(...[code, data]: Heard<this>): void {
    for (const key of NOW[code] ?? []) this.updateItemByKey(key);
    for (const key of LATER[code] ?? []) this.updateLater(key);
    HANDLERS[code]?.(this, data);
  }

  backTapHandler(): void {
    leaveScene();
  }

  #openMessage(): void {
    const chat = use('ChatCon');
    const message = chat?.currentPrivateInfo;
    UI.in.openUI('FriendPrivateMsgView', message?.targetName);
    if (!message) return;
    chat.currentPrivateInfo = undefined;
    this.updateItemByKey('messagebtn');
  }

  updateAll(exceptKey?: string): void {
    for (const item of this.#items) if (item.key !== exceptKey) this.#updateItem(item);
    this.updateWorldBoss();
    this.updateTeam();
    this.updateMail();
    this.updateNotices();
    this.money.update();
    this.updatePower(Player.in?.clientAbility ?? 0);
    this.updateFullStyle();
    this.updatePoint();
    this.updatePay();
    this.#wearPrompt?.updateState();
  }

  updateItemByKey(key: string): void {
    const item = this.#byKey.get(key);
    if (item) this.#updateItem(item);
  }

  updateLater(key: string | undefined): void {
    if (!key) return;
    let refresh = this.#refreshes.get(key);
    if (!refresh) {
      refresh = () => {
        if (this.isEntered) this.updateItemByKey(key);
      };
      this.#refreshes.set(key, refresh);
    }
    // A new view is created before the next frame is drawn. Otherwise its texts would appear one frame late.
    if (this.#byKey.get(key)?.view?.parent) this.later(refresh);
    else callAhead(refresh);
  }

  /** Returns the view of a part. If the view doesn't exist yet, it is only created if `create` is set. */
  getItem(item: HomeItem, create: boolean): Component | undefined {
    if (item.view) return item.view;
    if (!item.createNew) item.view = (this as any)[item.key];
    else if (create) {
      const type = classes.find<new () => Component>(item.key);
      item.view = type && new type();
    }
    return item.view;
  }

  /** Returns whether the additional condition of a part is met. Also updates the look of the back button. */
  checkSpecial(key: string): boolean {
    if (key === 'backBtn') this.#showBackLook();
    return obeysRule(key);
  }

  /**
   * Shows or hides a part. If `isLight` is set, a hidden part stays in the display tree, which is faster
   * during a fight.
   */
  #updateItem(item: HomeItem, isLight = false): void {
    const sceneType = SceneManager.in.sceneType;
    if (!isShown(item, sceneType) || (item.special && !this.checkSpecial(item.key))) {
      const view = this.getItem(item, false);
      if (isLight && view?.parent) view.visible = false;
      else view?.parent?.removeChild(view);
      return;
    }
    const view = this.getItem(item, true);
    if (!view) return;
    // `visible` must be set before `update` is called, because some views hide themselves in `update`.
    view.visible = true;
    if (!view.parent) {
      const parent = item.parent ? ((this as any)[item.parent] as Component | undefined) : undefined;
      parent?.addChild(view);
    } else if (!isLight || showTypeOf(item, sceneType) === ShowTime.WITH_BOSS)
      (view as { update?(): void }).update?.();
    updateItemPos(item, sceneType);
    if (sceneType === SceneType.PLOT) moveByPlot(item);
  }

  protected override onStageResize(): void {
    const sceneType = SceneManager.in.sceneType;
    for (const item of this.#items) {
      if (this.getItem(item, false)) updateItemPos(item, sceneType);
    }
  }

  onBossInfo(): void {
    if (GameStatic.bossInfo?.isShow) {
      callAhead(this.#showBoss, this);
      return;
    }
    this.updateItemByKey('HomeBossInfoView');
    callAhead(this.#showWithoutBoss, this);
  }

  /** Updates all parts after a boss fight, except the announcement of a new skill. */
  #showWithoutBoss(): void {
    this.updateAll(ANNOUNCED_SKILL);
  }

  #showBoss(): void {
    for (const item of this.#items) if (item.key !== ANNOUNCED_SKILL) this.#updateItem(item, true);
    this.updateWorldBoss();
    this.#wearPrompt?.updateState();
  }

  modifyMiddleBtnGrpChild(item: Component | { id: number }, operation: 'add' | 'del'): void {
    this.#middle?.modify(item, operation);
  }

  #toggle(button: Component | undefined, isShown: unknown): void {
    if (button) this.modifyMiddleBtnGrpChild(button, isShown ? 'add' : 'del');
  }

  updateTeam(): void {
    const { sceneType } = SceneManager.in;
    const { nodeId, bornNodeId, movingNodeId } = ownCampAgent() ?? {};
    const isAtHome = sceneType === SceneType.THREE_CAMPS && nodeId === bornNodeId && movingNodeId === 0;
    this.#toggle(this.teamBtn, (sceneType === SceneType.MAIN_STAGE && Player.in?.inTeam) || isAtHome);
  }

  updateWorldBoss(): void {
    const room = mainRoom();
    const isReady = room && !room.isBoss;
    this.#toggle(this.worldBossBtn, isReady && use('WorldBossCon')?.showTip());
  }

  updateMail(): void {
    const isMainStage = SceneManager.in.sceneType === SceneType.MAIN_STAGE;
    this.#toggle(this.mailBtn, isMainStage && use('MailCon')?.checkMailRedTip());
  }

  updateNotices(): void {
    const isMainStage = SceneManager.in.sceneType === SceneType.MAIN_STAGE;
    const activities = (ActivityHallCon.in?.infoArr_ForPreShow ?? []).filter(
      info =>
        info.onGoing === OnGoing.BUTTON &&
        !info.isInPreCycle &&
        isRunning(info) &&
        NewFunction.isShow(info.funcId),
    );
    this.#middle?.showActivities(isMainStage ? activities : []);
  }

  updatePay(): void {
    this.ingotBtn.enabled = PlatformUtils.canPay(false);
  }

  /** Shows the player's power. If `old` is above 0, the number counts up from `old` to `now`. */
  updatePower(now: number, old = 0): void {
    const { powerTxt, powerupEff } = this;
    const write = (power: number) => {
      powerTxt.text = power;
    };
    if (old <= 0) {
      // Also ends a previous animation.
      Functor.countUp(powerTxt, now, now, 0, write);
      return;
    }
    this.#powerUp.playOnce(powerupEff, ConstD.getUIEffect('vorndoulitisheng/'), 'vorndoulitisheng');
    Functor.countUp(powerTxt, old, now, POWER_COUNT_TIME, write);
  }

  updatePoint(): void {
    const agent = ownCampAgent();
    if (agent) this.pointTxt.markup = Msg.getPHE('threecity_self_point', agent.point);
  }

  /** Hides some parts while a full-screen window is open. */
  updateFullStyle(): void {
    const isFree = !UI.in.hasFullUI;
    for (const part of [this.itemGroup2, this.itemGroup3, this.mainTop]) part.visible = isFree;
  }

  /** Shows "give up" on the back button during a boss fight in a tower. Otherwise shows "back". */
  #showBackLook(): void {
    const room = SceneManager.in.room;
    const givesUp =
      (isA(room, 'SoulTowerRoom') && !!use('SoulTower')?.inBoss) ||
      (isA(room, 'DarkTowerRoom') && !!use('DarkTower')?.inBoss);
    const { img, giveUp, giveUpText } = this.backBtn;
    // Ignores taps for a moment. Otherwise a player who wants to leave would give up a fight that has just begun, and a
    // double tap would give up the fight and leave the tower.
    if (giveUp.visible !== givesUp) this.backBtn.noteChange();
    img.visible = !givesUp;
    giveUp.visible = giveUpText.visible = givesUp;
  }

  /**
   * Opens the first window of `LOGIN_POP_UI` whose period is running and that this player hasn't seen yet.
   * Only the first call after the login has an effect.
   */
  #popUp(): void {
    if (this.#hasPoppedUp) return;
    this.#hasPoppedUp = true;
    const settings = SettingManager.in;
    const seen: Record<number, 1> = settings?.getExtraData(POP_UPS) ?? {};
    for (const [index, text] of (Data.getSystemParam('LOGIN_POP_UI') ?? []).entries()) {
      const entry = StringUtils.parseJson<LoginPopUp>(text);
      if (!entry || seen[index] || !(CronUtils.instance.getDefaultStartTime(entry.cycleId) > 0)) continue;
      inTurn(() => {
        const isOpened = LinkUtils.openTypeLink(entry.linkType, entry.linkProcess);
        if (isOpened) settings?.setExtraData(POP_UPS, { ...seen, [index]: 1 });
      });
      return;
    }
  }

  protected override removeUI(): void {
    this.money.dispose();
    this.#powerUp.dispose();
  }

  protected override onDestroy(): void {
    this.#wearPrompt?.dispose();
    super.onDestroy();
  }
}

/**
 * Plays the movement that a plot has set for this part. Deletes the setting, so that the movement is played
 * only once.
 */
function moveByPlot({ key, view }: HomeItem): void {
  const record = plotUI(key);
  const { duration, ...properties } = record?.tween ?? {};
  if (!record || !duration || !view) return;
  record.tween = undefined;
  Tween.stop(view);
  const ends: Partial<Record<MovedBy, number>> = {};
  for (const [name, { start, end }] of Object.entries(properties) as [
    MovedBy,
    { start?: number; end?: number },
  ][]) {
    const current = view[name] ?? 0;
    view[name] = start || current;
    ends[name] = end || current;
  }
  Tween.on(view).to(ends, duration);
}

classes.register('MainView', MainView);
