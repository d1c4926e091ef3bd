/*
 * Sums up a promotion system in one window: its total power, its figure and the attributes of each
 * module under a separate title. `show` fills everything from the system's modules, and `removeUI`
 * releases the figure and the effect. Types that `isOfPeri` accepts show the figure without the
 * level effect.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import { styled } from '#ui/widgets/attributes/styled';
import { isOfPeri, LevelEffect, PromoteFigure } from './figures';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { ATT_STYLE, PromoteWindow } from './PromoteWindow';
import type { PromotePropWindowSkin } from './skins';

const SCALE = 0.64;
// Vertical positions of the effect in pixels. Some effects float between `LOW` and `HIGH`.
const GROUND = 428;
/**
 * Vertical positions grow downwards, so the smaller `HIGH` is the upper end: the effect floats
 * over 356 - 346 = 10 pixels.
 */
const LOW = 356;
const HIGH = 346;

export interface PromotePropWindow extends PartsOf<typeof PromotePropWindowSkin> {}

/** Window with all attributes of a promotion system. */
export class PromotePropWindow extends PromoteWindow {
  static override skin = 'PromotePropWindowSkin';
  /**
   * Kept for the lifetime of the window, because `removeUI` must dispose the same objects that
   * `show` used.
   */
  readonly #figure = new PromoteFigure();
  readonly #effect = new LevelEffect();

  protected override show(system: PromoteSysInfo): void {
    const { type, levelModuleInfo, awakeModuleInfo, pelletModuleInfo, skillModuleInfo, equipModuleInfo } =
      system;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_4'));
    this.powerNumView.text = Math.round(system.ability);
    this.#figure.show(type, this.upEftContainer_animator, this.upEftContainer_base, SCALE);
    // Set on each call, so that the container reappears if a system of another type is shown after
    // a peri one.
    this.effectContainer.visible = !isOfPeri(type);
    if (!isOfPeri(type)) {
      this.#effect.play(this.effectContainer, levelModuleInfo.res);
      this.#effect.place(this.effectContainer, type, GROUND, LOW, HIGH);
    }
    // The order here is the order of the groups on screen.
    const groups = [
      ['promote_prop_group_title_level', levelModuleInfo],
      ['promote_prop_group_title_awake', awakeModuleInfo],
      ['promote_prop_group_title_pellet', pelletModuleInfo],
      ['promote_prop_group_title_skill', skillModuleInfo],
      ['promote_prop_group_title_equip', equipModuleInfo],
    ] as const;
    // `flatMap` drops modules without attributes, since an empty array adds nothing. If just the
    // level and skill modules have some, two groups appear and no bare titles.
    this.propList.collection = groups.flatMap(([title, { curAtts }]) =>
      curAtts.length ? new PropGrpInfo(Msg.getPHE(title), styled(curAtts, ATT_STYLE)) : [],
    );
  }

  /**
   * Both are disposed whatever the type, even if the effect was never played.
   */
  protected override removeUI(): void {
    this.#figure.dispose(this.upEftContainer_animator);
    this.#effect.dispose(this.effectContainer);
  }
}

classes.register('PromotePropWindow', PromotePropWindow);
