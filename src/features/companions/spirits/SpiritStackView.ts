/*
 * Draws the page of the player's spirit: an egg effect until the spirit is in battle, then its
 * figure, together with power, skill and a bar of filled slots. No spirit data is stored here;
 * every redraw reads it through `SpiritCon`, and `command` redraws just the area that an event
 * touches. Hatching runs in stages: `spiritSent` starts the effect, a frame event within the
 * effect reveals the figure, and the end of the effect restores the resting picture. The slots
 * themselves are handled by the embedded panel `sView`.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import type { DisplayEvent } from '#platform/engine/events';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { showBar } from '#ui/widgets/bars/BarRun';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { Red, SpiritCon } from './SpiritCon';
import type { SpiritInfo } from './SpiritInfo';
import type { SpiritStackViewSkin } from './skins';

const EXTERIOR_RED = 20_823;
const SLOTS = 5;
/**
 * Action that the egg effect plays during hatching, in place of `idle`. Both actions belong to the
 * resource that `eggOf` returns.
 */
const HATCHING = 'fuhua';
// The new spirit appears at the scale `NEWBORN` and grows to its full size in `GROWTH_MS` milliseconds.
const NEWBORN = 0.2;
const GROWTH_MS = 500;

type FrameTold = DisplayEvent<{ readonly frameEventName: string }>;

/**
 * Merges with the class below, so the parts of the skin are typed members without field
 * declarations. Renaming a part in the skin therefore breaks the code here at compile time.
 */
export interface SpiritStackView extends PartsOf<typeof SpiritStackViewSkin> {}

/** Page on which the player hatches the spirit and strengthens its slots. */
export class SpiritStackView extends StackViewBase {
  static override skin = 'SpiritStackViewSkin';
  override commands = [
    Events.spiritsLoaded,
    Events.spiritSent,
    Events.spiritSkillRaised,
    Events.spiritEquipWorn,
    Events.spiritEquipStrengthened,
    Events.spiritExteriorWorn,
  ];
  readonly #egg = new EffectSlot();
  readonly #figure = new FigureSlot();

  get #spirit(): SpiritInfo | undefined {
    return SpiritCon.in?.sysInfo.defaultInfo;
  }

  protected override addUI(): void {
    super.addUI();
    // The tap only sends a request. The page changes when `Events.spiritSent` arrives.
    this.onTap(this.deformBtn, () => {
      if (this.#spirit) SpiritCon.in?.reqBattleSpirit(this.#spirit.id);
    });
    this.onTap(this.showBtn, () => {
      if (SpiritCon.in?.sysInfo.upSpiritId) UI.in.openUI('SpiritExteriorView');
      else Prompt.msgId('spirit_soul_unlock_condition');
    });
    this.onTap(this.lookBtn, () => {
      const title = Msg.getPHE('soldier_prop_window_title');
      UI.in.openUI('CommonPropView', { propArr: this.#spirit?.totalAtts_excludeSoul ?? [], title });
    });
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.regUI(this, 'XS-LB');
  }

  override update(): void {
    // Second part of the window's parameter: "1,3" selects the slot with ID 3.
    const wanted = typeof this.viewData === 'string' ? this.viewData.split(',')[1] : undefined;
    // A missing or non-numeric part parses to NaN and becomes 0, which leaves the panel's
    // selection alone.
    this.sView.setSlotSelected(Number.parseInt(wanted ?? '', 10) || 0);
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    this.bindItem(this.deformBtn, Red.BATTLE);
    this.bindItem(this.showBtn, EXTERIOR_RED);
    this.#showFigure();
    this.#showPower();
    this.#showSkill();
    this.#showWorn();
  }

  #showPower(): void {
    this.powerNumView.text = Math.round(this.#spirit?.totalAbility_excludeSoul ?? 0);
  }

  #showSkill(): void {
    const { skillCfgArr, curSkillLv, conditionDesc } = this.#spirit ?? {};
    // Level 0 counts as locked, just like a missing spirit.
    const isUnlock = !!curSkillLv;
    this.skillItem.data = {
      skillCfg: skillCfgArr?.[0],
      skillLevel: curSkillLv,
      isUnlock,
      isShowNext: true,
      conditionTxt: conditionDesc,
    };
    show(this.skillLvTxt, isUnlock);
    show(this.skillLockTxt, !isUnlock);
    this.skillLvTxt.text = `${Msg.getPHE('common_level_string')}：${curSkillLv}`;
  }

  #showWorn(): void {
    showBar(this.expBar, SLOTS, this.#spirit?.slotInfoEquipedArr.length ?? 0);
    this.showBtn.visible = !!SpiritCon.in?.sysInfo.upSpiritId;
    this.invalidateState();
  }

  /**
   * The returned names must match the `states` of `SpiritStackViewSkin`. `isBattle` is tested
   * first, so a hatched spirit never gets the hatch button back.
   */
  protected override getCurrentState(): string {
    const spirit = this.#spirit;
    if (!spirit) return 'empty_state';
    if (spirit.isBattle) return 'active_state';
    return spirit.isCanUpBattle ? 'can_active_state' : 'no_active_state';
  }

  /** Shows the spirit, or the effect of a spirit that hasn't hatched. */
  #showFigure(): void {
    const spirit = this.#spirit;
    // A growth tween that is still running would overwrite the scale set on the next line.
    Tween.stop(this.container);
    this.container.scaleX = this.container.scaleY = 1;
    this.container.visible = true;
    if (spirit?.isBattle) this.#egg.dispose();
    else if (spirit) this.#egg.show(this.effectContainer, eggOf(spirit), 'idle');
    this.#figure.show(this.container, spirit?.isBattle ? spirit.figureRes : undefined);
  }

  /**
   * Plays the hatching. `#showWorn` comes first so that the hatch button and the slot bar leave
   * the page before the effect starts. The figure is put into its container at once but stays
   * hidden until the effect reaches its `hit` frame.
   */
  #hatch(spirit: SpiritInfo): void {
    this.#showWorn();
    this.#figure.show(this.container, spirit.figureRes);
    this.container.visible = false;
    const egg = this.#egg.show(this.effectContainer, eggOf(spirit), HATCHING, false);
    // If the device plays no effects, the spirit appears immediately.
    if (!egg?.url) {
      this.#showFigure();
      return;
    }
    egg.addListener('renderFrameEvent', this.#onEgg, this);
    // An effect without a `hit` frame still ends with a visible spirit, because `#showFigure`
    // makes the container visible.
    egg.addOnceListener('renderPlayEnd', () => this.#onHatched(egg));
  }

  #onEgg({ data }: FrameTold): void {
    const { container } = this;
    // The visibility also serves as a flag: a second `hit` finds the container visible and can't
    // restart the growth.
    if (data.frameEventName !== 'hit' || container.visible) return;
    container.visible = true;
    container.scaleX = container.scaleY = NEWBORN;
    Tween.on(container).to({ scaleX: 1, scaleY: 1 }, GROWTH_MS);
  }

  #onHatched(egg: MmeRender): void {
    egg.removeListener('renderFrameEvent', this.#onEgg, this);
    // The page may have been closed while the effect was playing.
    if (this.isReady) this.#showFigure();
  }

  override command(...[code, event]: Heard<this>): void {
    const spirit = this.#spirit;
    // Events without `idArr`, such as `spiritsLoaded` and `spiritExteriorWorn`, pass this filter.
    // The others must name the shown spirit: sending spirit 1 for the first time gives `[0, 1]`,
    // which contains it.
    if (!spirit || (event && 'idArr' in event && !event.idArr.includes(spirit.id))) return;
    if (code === Events.spiritsLoaded) this.update();
    else if (code === Events.spiritSent && spirit.isBattle) this.#hatch(spirit);
    else if (code === Events.spiritSkillRaised) this.#showSkill();
    else if (code === Events.spiritEquipWorn) {
      this.#showWorn();
      this.#showPower();
    } else if (code === Events.spiritEquipStrengthened) this.#showPower();
    else if (code === Events.spiritExteriorWorn) this.#showFigure();
  }

  protected override removeUI(): void {
    Tween.stop(this.container);
    this.#egg.dispose();
    this.#figure.dispose();
  }
}

const eggOf = ({ deformatRes }: SpiritInfo) => ConstD.getSkillEffectUrl(deformatRes);

classes.register('SpiritStackView', SpiritStackView);
