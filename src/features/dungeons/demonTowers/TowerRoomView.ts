import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { forBoth, kindOf, OFFER_DAYS, towerOf } from './kinds';
import type { DarkTowerRoomViewSkin, SoulTowerRoomViewSkin } from './skins';

/** Dispatched when the player has left the previous scene. Only then is the tower room ready. */
const ROOM_READY = Events.sceneLeft;
const DRIFT = { from: 87, to: 97, ms: 500 } as const;
const LITTLE_POWER = 10;

/** Parts of both skins. Each skin has only one of the buttons `diamondBtn` and `cpsBtn`. */
export interface TowerRoomView
  extends PartsOf<typeof DarkTowerRoomViewSkin>,
    Pick<PartsOf<typeof SoulTowerRoomViewSkin>, 'cpsBtn'> {}

/**
 * Panel in the tower room. It shows the stage and the power, and opens the windows for bosses, stages and the
 * bag.
 */
export class TowerRoomView extends View {
  override commands = [...Object.values(kindOf(this).events), ROOM_READY];

  protected override addUI(): void {
    super.addUI();
    const { name, red, extra, hasGuides } = kindOf(this);
    const opens = (view: string, params?: unknown) => () => UI.in.openUI(view, params);
    const look = opens(`${name}BagView`);
    const challenge = opens(`${name}BossView`);
    const change = opens(`${name}StageView`);
    this.onTap(this.autoUseBtn, () => towerOf(this)?.setAutoUse(this.autoUseBtn.selected));
    this.onTap(this.autoChallengeBtn, this.#toggleChallenge);
    this.onTap(this.addBtn, opens(`${name}UseItemView`));
    this.onTap(this.switchBtn, change);
    this.onTap(this.challengeBtn, challenge);
    this.onTap(this.lookBtn, look);
    this.addL(this.#extraBtn, 'tap', opens(extra.view, extra.params));
    this.bindItem(this.lookBtn, red);
    this.#release();
    if (!hasGuides) return;
    this.regUI(this.lookBtn, 'HAZT-CKSYAN');
    this.regUI(this.challengeBtn, 'HAZT-TZBOSSAN');
    this.regUI(this.switchBtn, 'HAZT-QHGQAN');
    this.regGuide('DarkTowerRoomView.onLookTap', look);
    this.regGuide('DarkTowerRoomView.onChallengeTap', challenge);
    this.regGuide('DarkTowerRoomView.onSwitchTap', change);
  }

  /** Button that opens another feature. Its name depends on the tower. */
  get #extraBtn() {
    return this[kindOf(this).extra.part];
  }

  override update(): void {
    this.#countDown();
    this.#showStage();
    this.#showPower();
    this.#showState();
    this.#extraBtn.visible = NewFunction.isOpen(kindOf(this).extra.funcId);
    this.#offer();
    const { from, to, ms } = DRIFT;
    Tween.stop(this.rareEquip);
    Tween.on(this.rareEquip, { loop: true }).set({ x: from }).to({ x: to }, ms).to({ x: from }, ms);
  }

  override command(...[code]: Heard<this>): void {
    const { events } = kindOf(this);
    if (code === ROOM_READY) this.update();
    else if (code === events.fight) this.#showState();
    else if (code === events.entered) this.#showStage();
    else if (code === events.reset) this.#release();
    else if (code === events.unchosen) this.autoChallengeBtn.selected = false;
    else if (code === events.power) {
      this.#showPower();
      this.#offer();
    }
  }

  protected override removeUI(): void {
    Tween.stop(this.rareEquip);
  }

  #release(): void {
    this.autoUseBtn.selected = this.autoChallengeBtn.selected = false;
  }

  /**
   * Turns the automatic challenge off. To turn it on, opens the window in which the player selects boss
   * colours.
   */
  #toggleChallenge(): void {
    const tower = towerOf(this);
    if (!tower) return;
    if (this.autoChallengeBtn.selected) {
      tower.setBoss = true;
      UI.in.openUI(`${kindOf(this).name}BossView`);
    } else tower.setAutoChallenge(false);
  }

  #showStage(): void {
    const stage = towerOf(this)?.getData();
    if (stage) this.curStageTxt.text = stage.name;
  }

  #showPower(): void {
    const { powerText, power } = kindOf(this);
    this.powerTxt.markup = Msg.getPHE(powerText, Player.in?.[power] ?? 0);
  }

  #showState(): void {
    const isFighting = !!towerOf(this)?.inBoss;
    this.rightTopGrp.visible = this.rightBottomGrp.visible = !isFighting;
    if (!isFighting) return;
    this.#countDown();
    // Hides the remaining time. The countdown shows the time again after a second.
    this.curStage.visible = false;
  }

  #countDown(): void {
    const tower = towerOf(this);
    const stage = tower?.getData();
    const start = tower?.bossStartTime;
    const left = stage && start ? start + stage.time - DateUtils.serverNow / 1000 : undefined;
    const isRunning = (left ?? -1) >= 0;
    this.curStage.visible = isRunning;
    if (isRunning) this.addCycle(1000, this.#countDown);
    else this.removeTask(this.hashCode);
    if (left === undefined) return;
    this.timeTxt.text = Msg.getPHE('common_countdown_label', formatCycleTimeStr(Math.max(0, left)));
  }

  /**
   * On the first days after the server's opening, opens the window with offers once if the player has little
   * power left.
   */
  #offer(): void {
    const { name, power } = kindOf(this);
    const tower = towerOf(this);
    const isEarly = NewFunction.openServerDay() <= OFFER_DAYS;
    if (!tower || tower.showedAd || !isEarly || (Player.in?.[power] ?? 0) >= LITTLE_POWER) return;
    tower.showedAd = true;
    UI.in.openUI(`${name}PopUpView`);
  }
}

forBoth('RoomView', TowerRoomView);
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerRoomView`, typeof TowerRoomView> {}
}
