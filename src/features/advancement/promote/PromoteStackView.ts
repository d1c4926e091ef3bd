/*
 * Draws one promotion system and keeps two things apart: the real level in the system's modules
 * and the level being viewed, `_curShowLevel`. `update` redraws the whole page, while `command`
 * picks out the parts that an event changes. Taps go to `PromoteCon` or open another window, and
 * upgrades come back as `promotionRaised`, which animates the experience bar. Peri types take a
 * separate path in which a cooldown text replaces the effect. `removeUI` stops the animation and
 * forgets the viewed level.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { EquipKind } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Component } from '#platform/kit/Component';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { NewFunction } from '#player/functions/NewFunction';
import { UnOpenShow } from '#player/functions/tables';
import type { TempTrackMove } from '#player/growth/TempLevelTrack';
import type { Item } from '#player/items/index';
import { CommonUtils } from '#ui/CommonUtils';
import { setBtnEnabled } from '#ui/common/locks';
import { StackViewBase } from '#ui/StackViewBase';
import { ITEM_TIP, Tips, TipVO } from '#ui/Tips';
import { UI } from '#ui/UI';
import { showTempBar, TempBarRun } from '#ui/widgets/bars/TempBarRun';
import { show } from '#ui/widgets/show';
import { isOfPeri, LevelEffect, PromoteFigure } from './figures';
import { AWAKENING } from './PromoteAwakeModuleInfo';
import { PromoteCon } from './PromoteCon';
import type { PromoteEquipCell } from './PromoteEquipItem';
import { HELP } from './PromoteLevelModuleInfo';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { isAffected } from './PromoteWindow';
import { redCode } from './redPoints';
import type { PromoteStackViewSkin } from './skins';

const SCALE = 0.64;
// Vertical positions of the promotion system's effect, in pixels. `GROUND` is at the figure's feet. Some effects
// float between `LOW` and `HIGH` instead.
const GROUND = 332;
/**
 * Vertical positions grow downwards, so `LOW` is the larger number.
 */
const LOW = 260;
const HIGH = 250;

/** Kind of the tip that describes a promotion's buff. */
const PROMOTION_TIP = 30_002;
/** Value of `subType` for items that upgrade a promotion system. */
const UPGRADE_ITEM = 12;
/** Value of `useEffect` for items that raise a promotion system to the level in `misc[1]`. */
const TO_GRADE = 10;

/**
 * Can't clash with a real level, since the levels on view start at 1. `#updateShowEffect` and
 * `#updatePeriCd` replace it with a start level.
 */
const NOT_CHOSEN = -1;

type Parts = PartsOf<typeof PromoteStackViewSkin>;
export interface PromoteStackView extends Parts {
  /** Button that only some skins have. A tap on it only plays a sound. */
  readonly IllustrationBtn?: Component;
}

/** Page of one promotion system. Several windows use this page. `viewData` contains the promotion type. */
export class PromoteStackView extends StackViewBase<{ readonly promoteType?: number }> {
  static override skin = 'PromoteStackViewSkin';

  private _promoteType = 0;
  /** Level whose appearance is shown. */
  private _curShowLevel = NOT_CHOSEN;
  readonly #run = new TempBarRun();
  readonly #figure = new PromoteFigure();
  readonly #effect = new LevelEffect();
  override commands = [
    Events.promotionsLoaded,
    Events.promotionRaised,
    Events.promotionSkillRaised,
    Events.pelletsEaten,
    Events.promotionAwoken,
    Events.promotionImageChanged,
    Events.promotionEquipWorn,
    Events.itemsChanged,
  ];

  get #system(): PromoteSysInfo | undefined {
    return PromoteCon.in?.getSysInfoByType(this._promoteType);
  }

  protected override initUI(): void {
    // The type must be set before `addUI` binds anything, because `addUI` copies it for the
    // windows that taps open.
    this._promoteType = this.viewData?.promoteType ?? 0;
    this.skillList.itemRenderer = 'SkillIconItem_Promote';
    this.equipList.itemRenderer = 'PromoteEquipItem';
    for (const list of [this.skillList, this.equipList]) list.layout = new RowLayout({ gap: 8 });
    this.expBar.isOverToplimit = false;
    this.buffIconItem.tipType = PROMOTION_TIP;
    this.buffIconItem.isUseSameItem = false;
  }

  protected override addUI(): void {
    super.addUI();
    const { autoCheckBox, skillList, equipList } = this;
    const type = this._promoteType;
    this.regFunc(this.awakeBtn, AWAKENING);
    this.bindSound(this.IllustrationBtn);
    autoCheckBox.selected = false;
    this.#onTap(autoCheckBox, () => {
      if (autoCheckBox.selected) Prompt.msgId('auto_buy_item_with_ingot');
    });
    this.#onTap(this.upLevelBtn, ({ id }) => {
      // Usable upgrade items in the bag come first: if there are any, their tips are shown and the
      // normal upgrade isn't requested.
      if (!this.#checkUseItem()) PromoteCon.in?.modeUpGrade(id, autoCheckBox.selected);
    });
    // `#onTap` passes the system to its action. Without the wrapper that object would arrive as
    // `hideMaterial` and count as true.
    this.#onTap(this.autoUpLevelBtn, () => this.onTapAutoUpLevel());
    this.#onTap(this.leftBtn, () => this.#turn(-1));
    this.#onTap(this.rightBtn, () => this.#turn(1));
    this.#onTap(this.showBtn, ({ id }) => PromoteCon.in?.changeModeImage(id, this._curShowLevel));
    this.#onTap(this.lookBtn, () => UI.in.openUI('PromotePropWindow', type));
    this.#onTap(this.attributeDanBtn, () => UI.in.openUI('PromotePelletWindow', type));
    this.#onTap(this.awakeBtn, this.#openAwakening);
    this.#onTap(this.rewardBtn, () => UI.in.openUI('PromoteRewardView', type));
    this.#onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    // These buttons play no sound.
    this.addL(this.rankBtn, 'tap', this.#openRanking);
    this.addL(this.autoWearBtn, 'tap', () => {
      // These taps bypass `#onTap`, so the system has to be checked here.
      if (this.#system) PromoteCon.in?.autoWearEquip(this.#system);
    });
    this.addL(skillList, 'itemTap', ({ data }) => {
      UI.in.openUI('PromoteSkillWindowView', { type, defaultIndex: (data as ItemTap).index });
    });
    this.addL(equipList, 'itemTap', ({ data }) => this.#onSlot(data as ItemTap<PromoteEquipCell>));

    this.regUI(this.autoUpLevelBtn, 'ZJ-GH-ZDSJAN');
    this.regUI(this, 'ZJ-GH');
    this.regGuide('PromoteStackView.onTapAutoUpLevel', this.onTapAutoUpLevel);
  }

  #onTap(button: Component, action: (system: PromoteSysInfo) => unknown): void {
    this.onTap(button, () => {
      // Reads the system at tap time, so a tap before the data exists does nothing. `call` keeps
      // `this` for methods passed by reference, such as `#openAwakening`.
      const system = this.#system;
      if (system) action.call(this, system);
    });
  }

  onTapAutoUpLevel(hideMaterial = false): void {
    const system = this.#system;
    // The system is checked again here because this method is also registered for the guide, apart
    // from the button.
    if (!system || this.#checkUseItem()) return;
    PromoteCon.in?.modeUpGradeAll(system.id, this.autoCheckBox.selected, hideMaterial);
  }

  override update(): void {
    const system = this.#system;
    if (!system) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_4'));
    this.invalidateState();
    // Has to run before the arrows are updated, because it replaces `NOT_CHOSEN` with a real
    // level.
    this.#updateBaseInfo(system);
    this.skillList.collection = system.skillModuleInfo.promoteSkillInfoArr;
    this.#updateEquips(system);
    this.#updateAutoWear(system);
    this.#updateLeftAndRightBtn(system);
    this.#updateEntryBtn(system);
    this.bindItem(this.upLevelBtn, redCode('UP_GRADE', system.type));
    this.bindItem(this.autoUpLevelBtn, redCode('UP_GRADE', system.type));
    this.bindItem(this.attributeDanBtn, redCode('PELLET', system.type));
    this.bindItem(this.awakeBtn, redCode('AWAKE', system.type));
    this.bindItem(this.rewardBtn, redCode('REWARD_ENTRY', system.type));
    this.bindItem(this.autoWearBtn, redCode('AUTO_WEAR', system.type));
  }

  protected override getCurrentState(): string {
    return this.#system?.levelModuleInfo.isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
  }

  #updateBaseInfo(system: PromoteSysInfo): void {
    const { name, type } = system;
    this.skillTitle.text = Msg.getPHE('promote_skill_title', name);
    this.equipTitle.text = Msg.getPHE('promote_equip_title', name);
    this.#figure.show(type, this.upEftContainer_animator, this.upEftContainer_base, SCALE);
    // This call and the next handle opposite types, and each returns early for the other's. One of
    // them sets the viewed level that `#updateShowState` reads further down.
    this.#updateShowEffect(system);
    this.#updatePeriCd(system);
    this.#updatePower(system);
    this.#updateExpBar(system);
    this.#updateCost(system);
    this.nameTxt.text = name;
    this.#updateShowState(system);
    this.#updateBuff(system);
  }

  #updatePower({ ability }: PromoteSysInfo): void {
    this.powerNumView.text = Math.round(ability);
  }

  #updateCost({ levelModuleInfo }: PromoteSysInfo): void {
    this.costView.itemId_1 = levelModuleInfo.consumeItem;
    this.costView.costNum_1 = levelModuleInfo.consumeNumber;
  }

  #updateBuff({ buffId, levelModuleInfo }: PromoteSysInfo): void {
    this.buffIconItem.visible = !!buffId;
    this.buffIconItem.data = { buffId, buffLevel: levelModuleInfo.buffLv, conditionTxt: '' } as object;
  }

  #updateEquips({ equipModuleInfo, type }: PromoteSysInfo): void {
    const redPointType = redCode('EQUIP_SLOT', type);
    const cells: PromoteEquipCell[] = equipModuleInfo.promoteEquipArr.map(equip => ({ equip, redPointType }));
    this.equipList.collection = cells;
  }

  #updateAutoWear({ equipModuleInfo }: PromoteSysInfo): void {
    this.autoWearBtn.visible = equipModuleInfo.checkCanAutoWear();
  }

  /**
   * Shows the ranking button only while a ranking is open. The table `OpenFunctionData` defines whether the
   * awakening button is hidden while awakening is locked.
   */
  #updateEntryBtn({ rankActivityIsOpen }: PromoteSysInfo): void {
    show(this.rankBtn, rankActivityIsOpen);
    // For other values, or without a row, the visibility of the button isn't touched.
    if (Data.getItem('OpenFunctionData', AWAKENING)?.unOpenShowType === UnOpenShow.HIDDEN) {
      show(this.awakeBtn, NewFunction.isOpen(AWAKENING));
    }
  }

  #updateShowEffect(system: PromoteSysInfo): void {
    const { effectContainer } = this;
    const { type } = system;
    effectContainer.visible = !isOfPeri(type);
    if (isOfPeri(type)) return;
    // The first drawing starts at the appearance that the player has selected. Later calls keep
    // the level chosen with the arrows.
    if (this._curShowLevel === NOT_CHOSEN) this._curShowLevel = system.showImgId;
    // A preview for the viewed level supplies the effect, since the system's own module describes
    // the real level.
    this.#effect.play(effectContainer, system.getLevelModuleInfoByLevel(this._curShowLevel).res);
    this.#effect.place(effectContainer, type, GROUND, LOW, HIGH);
    this.#updateLevelTxt();
  }

  #updateLevelTxt(): void {
    this.lvTxt.text = String(this._curShowLevel);
  }

  /** Shows the percentage by which the promotion system shortens a peri's cooldown. */
  #updatePeriCd(system: PromoteSysInfo): void {
    const { type, levelModuleInfo } = system;
    this.periGrp.visible = isOfPeri(type);
    if (!isOfPeri(type)) return;
    // Peri types start at the current level, not at a selected appearance.
    if (this._curShowLevel === NOT_CHOSEN) this._curShowLevel = levelModuleInfo.level;
    this.noActivatedImg.visible = this._curShowLevel > levelModuleInfo.level;
    // Both values come from the preview, so the arrows can show the cooldown of a level not
    // reached yet.
    const { realCd, realUpBattleCd } = system.getLevelModuleInfoByLevel(this._curShowLevel);
    this.#updateLevelTxt();
    this.cdTxt.markup =
      type === HELP
        ? Msg.getPHE('promote_peri_cd_desc', realCd)
        : Msg.getPHE('promote_up_battle_cd_desc', realUpBattleCd);
  }

  #updateShowState({ type, showImgId, levelModuleInfo }: PromoteSysInfo): void {
    const shown = this._curShowLevel;
    const { level, AddAttPower } = levelModuleInfo;
    const hasImage = !isOfPeri(type);
    // Offered only for a reached level that isn't selected yet. At level 5 with appearance 3
    // selected, levels 1, 2, 4 and 5 show the button, and level 3 shows `haveShowImg`.
    this.showBtn.visible = hasImage && shown !== showImgId && shown <= level;
    this.haveShowImg.visible = hasImage && shown === showImgId;
    const isAhead = hasImage && shown > level;
    this.noActivatedImg.visible = this.noActivatedGrp.visible = isAhead;
    if (!isAhead) return;
    this.conditionTxt.text = Msg.getPHE('stoic_unlock_condition', shown);
    this.addPowerTxt.text = Math.round(AddAttPower);
  }

  /**
   * Enables the arrows that change the shown level. The player can see the levels from 1 to the next level.
   */
  #updateLeftAndRightBtn({ levelModuleInfo: { level, isFullLevel } }: PromoteSysInfo): void {
    // At level 3 of a longer system the arrows stop at 4. At full level there is no next level, so
    // they stop at the level itself.
    const last = isFullLevel ? level : level + 1;
    setBtnEnabled(this.leftBtn, this._curShowLevel > 1);
    setBtnEnabled(this.rightBtn, this._curShowLevel < last);
  }

  #turn(by: number): void {
    // The assertion holds because the arrows call this through `#onTap`, which has checked the
    // system.
    const system = this.#system!;
    // The range is kept by `#updateLeftAndRightBtn`, which disables an arrow at its end, so it
    // must run after each turn.
    this._curShowLevel += by;
    this.#updateShowEffect(system);
    this.#updatePeriCd(system);
    this.#updateShowState(system);
    this.#updateLeftAndRightBtn(system);
  }

  #updateExpBar({ levelModuleInfo }: PromoteSysInfo): void {
    const { isFullLevel, needExp, exp, tempExp } = levelModuleInfo;
    // A running animation would go on changing the bar after the values are set here.
    this.#run.stop();
    // At full level a bar of 1 out of 1 is drawn, full and without a temporary part.
    if (isFullLevel) showTempBar(this.expBar, 1, 1, 0);
    else showTempBar(this.expBar, needExp, exp, tempExp);
    if (this.expBar.labelDisplay) this.expBar.labelDisplay.visible = !isFullLevel;
    this.#updatePrompt(levelModuleInfo, tempExp);
  }

  /**
   * `tempExp` is a parameter because, during the animation, it comes from the move and not from
   * the module.
   */
  #updatePrompt({ nextTempExpRate }: PromoteSysInfo['levelModuleInfo'], tempExp: number): void {
    show(this.promptGrp, !!tempExp || !!nextTempExpRate);
    // Temporary experience that exists already takes precedence over the rate for gaining more.
    const text = tempExp
      ? Msg.getPHE('promote_temp_exp_clear')
      : Msg.getPHE('promote_temp_exp_get', CommonUtils.numToPercent(nextTempExpRate));
    this.promptTxt.markup = text;
  }

  playUpLevelAnimation(system: PromoteSysInfo, move: TempTrackMove): void {
    const { levelModuleInfo, type } = system;
    // Reaching the full level switches the page's state, which depends on `isFullLevel`.
    if (levelModuleInfo.isFullLevel) this.invalidateState();
    if (isOfPeri(type)) {
      this.#updatePeriCd(system);
      this.#updateLeftAndRightBtn(system);
    }
    // Runs during the animation, so that power, cost and prompt follow the bar.
    const onStep = () => {
      this.#updatePower(system);
      this.#updateCost(system);
      this.#updatePrompt(levelModuleInfo, move.newTempExp);
    };
    // `needExp` is passed as a function, so the run reads the module's current value whenever it
    // asks, not a number fixed at the start.
    this.#run.start(
      this.expBar,
      move,
      () => levelModuleInfo.needExp,
      onStep,
      () => this.upLevelAnimationFinish(system),
    );
    this.#updateAutoWear(system);
    this.#updateBuff(system);
  }

  upLevelAnimationFinish(system: PromoteSysInfo): void {
    // Replaces the final values of the run with the fixed full bar. Below the full level the bar
    // stays as the run left it.
    if (system.levelModuleInfo.isFullLevel) this.#updateExpBar(system);
  }

  override command(...[code, data]: Heard<this>): void {
    const system = this.#system;
    // Item events carry no system IDs, so they pass this check on each page.
    if (!system || !isAffected(system, data)) return;
    if (code === Events.promotionsLoaded) this.update();
    else if (code === Events.promotionRaised) this.playUpLevelAnimation(system, data);
    else if (code === Events.promotionImageChanged) {
      // Jumps to the newly selected appearance, even if the player was viewing another level.
      this._curShowLevel = system.showImgId;
      this.#updateShowState(system);
      this.#updateShowEffect(system);
      this.#updatePeriCd(system);
      this.#updateLeftAndRightBtn(system);
    } else if (code === Events.itemsChanged) {
      const isEquipment = (id: number) => Data.getItem('ItemData', id)?.subType === EquipKind.PROMOTION;
      // The auto-wear button depends on promotion equipment, so changes to other items are
      // skipped.
      if (data.itemIds.some(isEquipment)) this.#updateAutoWear(system);
    } else {
      // The remaining events are raised skills, eaten pellets, awakening and worn equipment, and
      // the power is redrawn for each of them.
      this.#updatePower(system);
      if (code === Events.promotionSkillRaised) {
        const skill = system.skillModuleInfo.getSkillInfoById(data.skillId);
        if (skill) this.skillList.collection?.refreshItem(skill);
      }
      if (code === Events.promotionEquipWorn) {
        this.#updateEquips(system);
        this.#updateAutoWear(system);
      }
    }
  }

  #openAwakening({ awakeModuleInfo, levelModuleInfo, type }: PromoteSysInfo): void {
    const { isOpen_Awake, condition } = awakeModuleInfo;
    if (isOpen_Awake) UI.in.openUI('PromoteAwakeWindow', type);
    else if (levelModuleInfo.level < condition) Prompt.msgId('promote_awake_unlock_conditon', condition);
  }

  #openRanking(): void {
    const ranking = use('TimeLimitCon')?.getSubDataByRankId(this.#system?.rankActivityId ?? 0);
    // The page is addressed as activity and index, such as '7:2' for activity 7 and index 2.
    if (ranking) UI.in.openUI('TimeLimitView', `${ranking.mainActivityId}:${ranking.index}`);
  }

  /** Offers to buy equipment for an empty slot. */
  #onSlot({ item, index }: ItemTap<PromoteEquipCell>): void {
    // A filled slot gives false and opens nothing. For an empty one, the cell's index also selects
    // the entry in `emptyEquipArr`.
    const offered = !item.equip && this.#system?.equipModuleInfo.emptyEquipArr[index];
    if (offered) UI.in.openUI('BuyMaterialWindow', { item: CommonUtils.getCostItem(offered) });
  }

  /**
   * Shows the tips of all bag items that can upgrade the promotion system. Returns true if there are any. If
   * `isUpgrade` is true, ignores items that require a higher level.
   */
  #checkUseItem(isUpgrade = true): boolean {
    const system = this.#system;
    const bag = BagItems.in;
    if (!system || !bag) return false;
    const found = new Map<number, Item>();
    for (const item of bag.getItemsBySubType(UPGRADE_ITEM)) {
      // An item that raises to level 5 has 4 after the subtraction: at level 3 it is too high, at
      // level 4 it is usable.
      const isTooHigh = item.useEffect === TO_GRADE && item.misc[1] - 1 > system.levelModuleInfo.level;
      // `misc[0]` names the system that the item belongs to. Several stacks of one item lead to a
      // single tip.
      if (item.misc[0] !== system.id || found.has(item.id) || (isUpgrade && isTooHigh)) continue;
      if (bag.checkUseCondition(item.id, false)) found.set(item.id, item);
    }
    for (const item of found.values()) {
      Tips.ins.showTipsByTipVo(new TipVO(ITEM_TIP, item, { inBag: true }));
    }
    return found.size > 0;
  }

  protected override onShow(): void {
    // Opening the page also includes items for higher levels, and the result isn't needed.
    this.#checkUseItem(false);
  }

  protected override removeUI(): void {
    this.#run.stop();
    // The next opening then starts again from the selected appearance or the current level.
    this._curShowLevel = NOT_CHOSEN;
    this.#effect.dispose(this.effectContainer);
    this.#figure.dispose(this.upEftContainer_animator);
  }
}

classes.register('PromoteStackView', PromoteStackView);
