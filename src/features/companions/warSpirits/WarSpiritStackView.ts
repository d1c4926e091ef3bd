import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Tween } from '#platform/engine/tween/Tween';
import type { Button } from '#platform/kit/Button';
import type { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { FirstChargeCon } from '#player/payment/FirstChargeCon';
import { SettingManager } from '#player/SettingManager';
import { FontMerge } from '#ui/FontMerge';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { styled } from '#ui/widgets/attributes/styled';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import type { BattleSoulStackViewSkin } from './skins';
import { Red } from './WarSpiritCon';
import { MAIN, type WarSpiritData } from './WarSpiritData';
import { WarSpiritPopUpView } from './WarSpiritPopUpView';

/**
 * ID of the game feature for soul seals. While this feature is closed, the stand with the war spirits can't be turned.
 */
const SEALS = 10_144;
/** Style ID of the attribute lines. */
const LINE = 53;
const TURN_MS = 200;
// IDs of the messages with the suit level that unlocks the shown war spirit, or the next one.
const CONDITION = 118_005;
const NEXT_CONDITION = 118_034;
/** Scale of the figures at the back of the stand. */
const SMALLEST = 0.8;

/** Name of the setting that stores whether the offer for a recharge was shown. */
const OFFERED = 'openWarSpiritHit';
/** Number of days after the server's opening in which the offer for a recharge can be shown. */
const OFFER_DAYS = 3;

const con = () => Player.in?.warSpirtCon;

export interface WarSpiritStackView extends PartsOf<typeof BattleSoulStackViewSkin> {}

/**
 * Page with the war spirits on a turning stand. The player raises the level that they share, and sends one into battle.
 */
export class WarSpiritStackView extends StackViewBase {
  static override skin = 'BattleSoulStackViewSkin';
  override commands = [
    Events.warSpiritWon,
    Events.warSpiritRaised,
    Events.warSpiritSent,
    Events.functionOpened,
  ];
  readonly #figures = [1, 2, 3].map(() => new FigureSlot());
  /** Positions of the figures on the stand, in pixels. The first one is at the front. */
  #places: readonly { readonly x: number; readonly y: number }[] = [];
  /** IDs of the war spirits in the order of `#places`. */
  #order: readonly number[] = [];
  #isTurning = false;
  #offer: WarSpiritPopUpView | undefined;

  /** Groups for the figures of the war spirits 1, 2 and 3. */
  get #stands() {
    return [this.rolePic0, this.rolePic1, this.rolePic2];
  }
  get #shown(): WarSpiritData | undefined {
    return con()?.getInfo(this.#order[0]);
  }

  protected override initUI(): void {
    this.#places = this.#stands.map(({ x, y }) => ({ x, y }));
  }

  protected override addUI(): void {
    super.addUI();
    this.#order = [];
    this.onTap(this.activeBtn, this.onActiveTap);
    this.onTap(this.upLevelBtn, this.onUpLevelTap);
    this.onTap(this.battleBtn, () => con()?.reqUpBattleWarSpirit(this.#order[0]));
    this.onTap(this.leftBtn, () => this.#turn(-1));
    this.onTap(this.rightBtn, () => this.#turn(1));
    this.bindItem(this.activeBtn, Red.ACTIVATE, [MAIN]);
    this.bindItem(this.upLevelBtn, Red.RAISE, [MAIN]);
    // The red points get functions instead of IDs, because the war spirit at the front changes when the stand turns.
    // Those of the arrows have the index 1 in the table of red points.
    this.bindItem(this.battleBtn, Red.READY, [], () => this.#order[0]);
    this.bindItem(this.leftBtn, Red.LEFT, [1], () => this.#beyond(-1));
    this.bindItem(this.rightBtn, Red.RIGHT, [1], () => this.#beyond(1));
    this.regUI(this, 'ZH-ZH');
    this.regUI(this.activeBtn, 'ZH-ZH-JHAN');
    this.regUI(this.upLevelBtn, 'ZH-ZH-SJAN');
    this.regGuide('WarSpiritStackView.onActiveTap', this.onActiveTap);
    this.regGuide('WarSpiritStackView.onUpLevelTap', this.onUpLevelTap);
  }

  onActiveTap(): void {
    con()?.reqActiveWarSpirit(MAIN);
  }
  onUpLevelTap(): void {
    con()?.reqLvUpWarSpirit(MAIN);
  }

  override update(): void {
    const { itemNum = 0 } = con() ?? {};
    if (!itemNum) return;
    const first = Player.in?.battleWarSpiritId || MAIN;
    this.#order = Array.from({ length: itemNum }, (_, place) => ((first - 1 + place) % itemNum) + 1);
    this.#isTurning = false;
    this.#eachStand((stand, place) => {
      Tween.stop(stand);
      Object.assign(stand, place);
    });
    this.#showSpirit();
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_n'));
    const holders = [this.figure0, this.figure1, this.figure2];
    for (const [index, figure] of this.#figures.entries()) {
      figure.show(holders[index], con()?.getInfo(index + 1)?.dragonBones);
    }
    this.#sort();
    this.#showOffer();
  }

  override command(...[code, event]: Heard<this>): void {
    if (code !== Events.functionOpened || event.id === SEALS) this.#showState();
  }

  #eachStand(visit: (stand: Component, place: { readonly x: number; readonly y: number }) => void): void {
    for (const [index, place] of this.#places.entries()) {
      const stand = this.#stands[this.#order[index] - 1];
      if (stand) visit(stand, place);
    }
  }

  /** Scales and sorts the figures. Figures further down are larger, and in front of the others. */
  #sort(): void {
    const [front, second] = this.#places;
    for (const stand of this.#stands.sort((a, b) => a.y - b.y)) {
      stand.parent?.addChild(stand);
      const depth = (front.y - stand.y) / (front.y - second.y);
      stand.scaleX = stand.scaleY = (1 - depth) * (1 - SMALLEST) + SMALLEST;
    }
  }

  #turn(by: 1 | -1): void {
    const [shown] = this.#order;
    if (this.#isTurning || !NewFunction.isOpen(SEALS, true)) return;
    if (by > 0 ? shown >= this.#order.length : shown <= 1) return;
    this.#order =
      by > 0 ? [...this.#order.slice(1), shown] : [this.#order.at(-1)!, ...this.#order.slice(0, -1)];
    this.#isTurning = true;
    this.#showSpirit();
    this.#eachStand((stand, place) => {
      const tween = Tween.on(stand, { onChange: () => this.#sort() }).to({ ...place }, TURN_MS);
      if (place === this.#places.at(-1)) tween.call(this.#onTurned, this);
    });
  }
  #onTurned(): void {
    this.#isTurning = false;
    this.#sort();
  }

  #showSpirit(): void {
    const { name = '', descTitle = '', descContent = '' } = this.#shown ?? {};
    this.nameTxt.text = name;
    this.titleTxt.text = descTitle;
    this.descTxt.text = descContent;
    this.#showState();
  }

  #showState(): void {
    const main = con()?.getMainInfo();
    const shown = this.#shown;
    if (!main || !shown) return;
    this.propList.collection = styled(main.showAtt, LINE);
    this.buffList.collection = [...shown.buffList];
    this.skillList.collection = [...shown.skillList];
    this.powerNumView.text = Math.round(main.ability);
    this.#showStep(main, shown);
    this.#showArrows(main);
    const isFighting = shown.id === Player.in?.battleWarSpiritId;
    this.battleBtn.visible = !isFighting;
    this.battleMark.visible = isFighting;
    for (const code of [Red.LEFT, Red.RIGHT, Red.READY]) RedManager.addCheckType(code);
  }

  #showStep(main: WarSpiritData, shown: WarSpiritData): void {
    const { isActive, isFull, level } = main;
    const next = con()?.getNextSoulChangeCfg();
    const isLast = isActive && isFull && !next;
    if (!isActive) this.currentState = 'not_activation';
    else this.currentState = isLast ? 'full_lv' : 'normal';
    show(this.upLevelBtn, isActive && !isFull && shown.isSoulActive);
    show(this.conditionGrp, isActive && !isLast && (isFull || !shown.isSoulActive));
    this.addNumTxt.text = Math.round(main.activeAbility);
    this.fullLvTxt.text = this.curLvTxt.text = FontMerge.getKey('level_3', level);
    this.nextLvTxt.text = FontMerge.getKey('level_3', level + 1);
    this.costView.itemId_1 = isActive ? main.levelCostId : main.activeCostId;
    this.costView.costNum_1 = isActive ? main.levelCostNum : main.activeCostNum;
    // Shows which level of the soul seals' suit unlocks this war spirit. If this war spirit is already unlocked, shows
    // the level for the next one.
    this.conditionTxt.fontSize = shown.isSoulActive ? 18 : 24;
    this.conditionTxt.text = shown.isSoulActive
      ? Msg.getPHE(NEXT_CONDITION, next?.needSuitLv ?? 0)
      : Msg.getPHE(CONDITION, shown.needSuitLv);
  }

  /** Returns the IDs of the war spirits after the one at the front (`by` 1) or before it (−1). */
  #beyond(by: 1 | -1): readonly number[] {
    const ids = con()?.ids ?? [];
    const place = ids.indexOf(this.#order[0]);
    return by > 0 ? ids.slice(place + 1) : ids.slice(0, Math.max(0, place));
  }

  /**
   * Disables an arrow if no war spirit follows in its direction. While the game feature for soul seals is closed, both
   * arrows stay enabled, because a tap then shows why the stand can't be turned.
   */
  #showArrows({ isActive }: WarSpiritData): void {
    const isOpen = NewFunction.isOpen(SEALS);
    const showArrow = (arrow: Button, canTurn: boolean) => {
      arrow.enabled = !isOpen || canTurn;
      arrow.filters = isOpen && canTurn ? null : FiltersUtils.GRAY_FILTER;
    };
    showArrow(this.leftBtn, isActive && this.#beyond(-1).length > 0);
    showArrow(this.rightBtn, isActive && this.#beyond(1).length > 0);
  }

  #showOffer(): void {
    const settings = SettingManager.in;
    const isYoung = NewFunction.openServerDay() <= OFFER_DAYS;
    const isWanted = isYoung && FirstChargeCon.in?.curInfo?.isCanBuy && !this.#shown?.skillList[1]?.isUnlock;
    if (!settings || !isWanted || settings.getExtraData(OFFERED) === true) return;
    settings.setExtraData(OFFERED, true);
    this.#offer ??= new WarSpiritPopUpView();
    this.addChild(this.#offer);
  }

  protected override removeUI(): void {
    for (const stand of this.#stands) Tween.stop(stand);
    for (const figure of this.#figures) figure.dispose();
    this.#offer?.removeFromParent();
    this.#offer = undefined;
  }
}

classes.register('WarSpiritStackView', WarSpiritStackView);
