/*
 * Runs the page on which soul levels are raised, from the choice of a slot to the animation of a
 * new level. `SpiritSlotList` stores the selection and calls `#onSelected`, which redraws the
 * details, the power and the balls. A tap on the upgrade button only sends a request; the new
 * level arrives as an event, and `#inject` then animates it and redraws the details on the way.
 * The skill preview is a separate loop of playing and pausing, which `#closePreview` ends.
 * `removeUI` stops the preview and clears figure and balls.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { SoulBalls } from './SoulBalls';
import { Red, SpiritCon } from './SpiritCon';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritSlotList } from './SpiritSlotList';
import { buyMissing } from './SpiritStrengthenView';
import type { SpiritSoulStackViewSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 53;
const CELL_RED = 20_840;
/** Pause in milliseconds before the preview of a skill is repeated. */
const PAUSE_MS = 250;

const inBrackets = (text: string) => `（${text}）`;

export interface SpiritSoulStackView extends PartsOf<typeof SpiritSoulStackViewSkin> {}

/**
 * Page on which the player raises the soul levels of the spirit's slots. Higher soul levels raise the spirit's skills.
 */
export class SpiritSoulStackView extends StackViewBase {
  static override skin = 'SpiritSoulStackViewSkin';
  override commands = [
    Events.spiritsLoaded,
    Events.spiritEquipWorn,
    Events.spiritEquipStrengthened,
    Events.spiritSoulRaised,
  ];
  readonly #slots = new SpiritSlotList(this, CELL_RED, () => this.#onSelected());
  readonly #figure = new FigureSlot();
  readonly #preview = new EffectSlot();
  #balls: SoulBalls | undefined;
  /**
   * Handle of the timer that starts the next run of the preview; 0 before the first pause.
   */
  #pause = 0;

  get #slot(): SpiritSlotInfo | undefined {
    return this.#slots.selected;
  }

  protected override addUI(): void {
    super.addUI();
    this.#slots.open();
    const { upGradeBtn, getLinkBtn, lookBtn, helpBtn, playBtn, actPreGrp } = this;
    this.onTap(upGradeBtn, () => {
      if (this.#slot) SpiritCon.in?.reqLvUpSoul(this.#slot.id);
    });
    this.onTap(getLinkBtn, () => {
      const { injectionItem, costNum } = this.#slot?.soulInfo ?? {};
      buyMissing(injectionItem, costNum);
    });
    this.onTap(lookBtn, () => {
      // The power and this list cover the souls of all slots, not just the selected one.
      const title = Msg.getPHE('soldier_prop_window_title');
      UI.in.openUI('CommonPropView', { propArr: this.#slots.spirit?.soulAtts ?? [], title });
    });
    this.onTap(helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(playBtn, this.#openPreview);
    this.addL(actPreGrp, 'tap', this.#closePreview);
    actPreGrp.visible = false;
  }

  override update(): void {
    const { spirit } = this.#slots;
    if (!spirit) return;
    // The longest soul track among the slots decides the size, so one set of balls serves them
    // all. The 1 keeps the value at least 1 if there are no slots.
    const max = Math.max(1, ...spirit.slotInfoArr.map(({ soulInfo }) => soulInfo.mostLv));
    // Must exist before `#slots.show()` below, because that call selects a slot and leads to
    // `#balls?.show`. In the other order, `?.` would silently skip the first drawing. Later
    // updates reuse the same object.
    this.#balls ??= new SoulBalls(this.ballGrp, this.lineGrp, max, this.defaultBar.slideDuration);
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    // The figure appears only while the spirit is in battle; otherwise undefined is passed.
    this.#figure.show(this.container, spirit.isBattle ? spirit.figureRes : undefined);
    this.#showPower();
    this.#slots.show();
  }

  #showPower(): void {
    this.powerNumView.text = Math.round(this.#slots.spirit?.soulAbility ?? 0);
  }

  #onSelected(): void {
    this.invalidateState();
    this.#showSlot();
    this.#showPower();
    // `#inject` disables the button during its animation. Choosing a slot makes it usable again
    // without waiting for the end.
    this.upGradeBtn.enabled = true;
    const { spiritEquip, soulInfo } = this.#slot ?? {};
    if (spiritEquip && soulInfo) this.#balls?.show(soulInfo.lv, soulInfo.itemIcon);
  }

  /** Shows the details of the selected slot. If the slot is empty, the details stay unchanged. */
  #showSlot(): void {
    const { name, spiritEquip, soulInfo } = this.#slot ?? {};
    if (!spiritEquip || !soulInfo) return;
    const { id, lv, skillCfg, skillLv, nextConditionDesc } = soulInfo;
    // Bound anew for each slot, since the red point depends on the slot's ID.
    this.bindItem(this.upGradeBtn, Red.SOUL, [id]);
    this.typeTxt.text = Msg.getPHE('spirit_soul_skill_name', name);
    this.skillItem.data = {
      skillCfg,
      skillLevel: skillLv,
      isUnlock: skillLv > 0,
      isShowNext: true,
      conditionTxt: nextConditionDesc,
    };
    this.skillNameTxt.text = skillCfg?.name ?? '';
    this.skillLvTxt.text = `${Msg.getPHE('common_level_string')}:${skillLv}`;
    const describe = (level: number) =>
      StringUtils.textToRichText(skillCfg ? Data.getSkillDesc(skillCfg.id, level) : '');
    this.curConditionTxt.text = inBrackets(soulInfo.curConditionDesc);
    this.curDescTxt.runs = describe(skillLv);
    // The unlock map has no entry after the last skill level, so the group for the next level is
    // hidden there.
    const hasNext = !!soulInfo.getSkillNeedLv(skillLv + 1);
    show(this.nextSkillGrp, hasNext);
    if (hasNext) {
      this.nextConditionTxt.text = inBrackets(nextConditionDesc);
      this.nextDescTxt.runs = describe(skillLv + 1);
    }
    const soul = Msg.getPHE('spirit_soul_slot_name', name) + Msg.getPHE('common_level_desc', lv);
    this.equipTxt.text = `${spiritEquip.name} ${soul}`;
    this.propList.collection = styled(soulInfo.showAtt, LINE);
    this.costView.itemId_1 = soulInfo.injectionItem;
    this.costView.costNum_1 = soulInfo.costNum;
  }

  protected override getCurrentState(): string {
    const soul = this.#slot?.soulInfo;
    // Covers a missing slot as well as soul level 0.
    if (!soul?.lv) return 'no_active_state';
    return soul.isFullLevel ? 'full_state' : 'not_full_state';
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.spiritsLoaded) this.update();
    else if (this.#slots.onChange(event)) {
      if (code === Events.spiritEquipWorn) this.#showSlot();
      else if (code === Events.spiritSoulRaised) this.#inject();
    }
  }

  /** Plays the animation for a new soul level. The details of the slot are updated during the animation. */
  #inject(): void {
    const { spiritEquip, soulInfo } = this.#slot ?? {};
    if (!spiritEquip || !soulInfo) return;
    // Blocks further requests until the last callback of `reach` enables the button again.
    this.upGradeBtn.enabled = false;
    const onLine = () => {
      this.#slots.flash();
      this.invalidateState();
      this.#showSlot();
      this.#showPower();
    };
    // The slot already has its new level here, so `reach` gets the target level. Details and power
    // wait for `onLine`, which keeps them from changing ahead of the animation.
    this.#balls?.reach(soulInfo.lv, soulInfo.itemIcon, onLine, () => {
      this.upGradeBtn.enabled = true;
    });
  }

  /** Opens the preview of the skill, which repeats until the player taps it. */
  #openPreview(): void {
    // While the preview is open, a second tap would start another loop beside the first.
    if (!this.#slot || this.actPreGrp.visible) return;
    this.actPreGrp.visible = true;
    this.#playPreview();
  }
  #playPreview(): void {
    const { skillRes = '' } = this.#slot?.soulInfo ?? {};
    const { actEffectContainer: holder } = this;
    holder.visible = true;
    const player = this.#preview.show(
      holder,
      ConstD.getUIEffect(`${skillRes}/`),
      skillRes || undefined,
      false,
    );
    // Each run registers a listener for its own end, hides the holder and plans the next run after
    // the pause. This makes the loop without stacking listeners that fire repeatedly.
    player?.addOnceListener('renderPlayEnd', () => {
      // If the preview was closed in the meantime, the loop ends here instead of planning another
      // run.
      if (!this.actPreGrp.visible) return;
      holder.visible = false;
      this.#pause = this.after(PAUSE_MS, this.#playPreview);
    });
  }
  #closePreview(): void {
    // A pause may still be running. Without this, `#playPreview` would start the effect again
    // after the preview was closed.
    clearTimeout(this.#pause);
    this.#preview.dispose();
    this.actPreGrp.visible = false;
  }

  protected override removeUI(): void {
    // Works even if the preview was never opened: the handle is then 0, and `clearTimeout` ignores
    // a handle that it doesn't know.
    this.#closePreview();
    this.#figure.dispose();
    this.#balls?.clear();
  }
}

classes.register('SpiritSoulStackView', SpiritSoulStackView);
