/*
 * Keeps the announced feature in `#info` and draws it with `#show`. Events lead to a deferred
 * `update`, which either redraws the content in place or, if another feature is next, slides the
 * view out and in again. The movements share one tween, and `#movements` tells when the last of
 * them has ended. `#clear` resets the tween, the counter and the position together, since they
 * must agree.
 */
import { ConstD } from '#data/ConstD';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Animator } from '#platform/engine/animation/Animator';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Func } from '#player/functions/Func';
import type { FuncInfo } from '#player/functions/FuncInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { ITEM_TIP, Tips, TipVO } from '#ui/Tips';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { openingProgress } from './openingProgress';
import type { HomeTargetPreViewSkin } from './skins';

/** `funcId` of this view. */
const TARGET_PREVIEW = 10_024;
/** While the game feature `funcId` is announced, a tap shows the tip of the item `itemId`. */
const WITH_ITEM = { funcId: 10_023, itemId: 11_000 };

// Horizontal positions in pixels.
const OUTSIDE = 1000;
const INSIDE = 300;
/**
 * Milliseconds for one direction. A full change of the content takes 800.
 */
const SLIDE_TIME = 400;

export interface HomeTargetPreView extends PartsOf<typeof HomeTargetPreViewSkin> {}

/** Announces the game feature that opens next, and shows the player's progress towards it. */
export class HomeTargetPreView extends View {
  static override skin = 'HomeTargetPreViewSkin';
  #info: FuncInfo | undefined;
  /** Number of movements that haven't ended yet. `#movement` plays them one after another. */
  #movements = 0;
  #movement: Tween<this> | undefined;
  readonly #glow = new EffectSlot();
  #animator: Animator | undefined;
  override commands = [
    Events.functionOpened,
    Events.functionClosed,
    Events.functionsSynced,
    Events.taskReported,
    Events.tasksKnown,
    Events.maxRoundIdChanged,
    Events.levelChanged,
  ];

  constructor() {
    super();
    this.touchEnabled = false;
    this.x = INSIDE;
  }

  protected override initUI(): void {
    // A value of 3 with a maximum of 8 gives 38%. `|| 0` covers 0 / 0, which would otherwise
    // appear as NaN.
    this.bar.labelFunction = (value, maximum) => `${Math.round((value / maximum) * 100) || 0}%`;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.clickRect, 'tap', this.#onTap);
  }

  override command(): void {
    this.later(this.update);
  }

  override update(): void {
    // `command` defers the update, so it can come at a time when the view isn't entered.
    if (!this.isEntered) return;
    const next = Func.in?.getForeshowInTarget();
    // Only a change from one announcement slides. The first one appears in place, as there is
    // nothing to move out, and the same one is redrawn to refresh its progress, unless a movement
    // is running.
    if (this.#info && next !== this.#info) {
      this.#info = next;
      this.#changeContent();
    } else if (!this.#movement) {
      this.#info = next;
      this.#show();
    }
  }

  /**
   * Moves the view off the screen and back, and changes its content in between. If the view is still moving,
   * the new movement starts afterwards.
   */
  #changeContent(): void {
    // If a second change comes 100 milliseconds after the first, the counter is 2 and the steps
    // are appended to the same tween, which ends after 1600 milliseconds. `#show` reads `#info`
    // only when it runs, so the first slide already brings in the newest feature.
    this.#movements++;
    this.#movement ??= Tween.on(this);
    this.#movement
      .to({ x: OUTSIDE }, SLIDE_TIME, Ease.quadInOut)
      .call(() => {
        this.#show();
        // Sent only now, when the view has left the screen, and not when the announcement ends.
        if (!this.#info) App.dispatch(Events.targetPreviewHidden);
      })
      .to({ x: INSIDE }, SLIDE_TIME, Ease.quadInOut)
      .call(() => {
        // An earlier movement must not drop the tween, because later ones are still queued in it.
        if (--this.#movements === 0) this.#movement = undefined;
      });
  }

  #show(): void {
    const info = this.#info;
    this.visible = !!info && NewFunction.isOpen(TARGET_PREVIEW);
    if (!info || !this.visible) {
      this.#clear();
      return;
    }
    const { bar, animatorContainer, effectContainer } = this;
    this.#glow.show(effectContainer, ConstD.getUIEffect('vornjihua_jindutiao/'), 'vornjihua_jindutiao');
    const figure = info.showAnimator;
    if (figure) {
      this.#animator = RenderUtils.playAnimatorUrl(
        animatorContainer,
        this.#animator,
        figure,
        figure,
        'idle',
        ConstD.getAnimatorUrl(),
        true,
      );
    } else this.#animator?.unload();
    this.updateImage(this.img, `target_${info.showResId}`);
    this.descTxt.markup = PHE.format(info.unOpenShowDes);
    const { value, maximum } = openingProgress(info);
    bar.maximum = maximum;
    // Progress can exceed the goal: 12 of 10 is shown as 10, so the bar stops at 100%.
    bar.value = Math.min(value, maximum);
  }

  /**
   * Also runs in the middle of a movement, if `#show` finds nothing to display. A stopped tween
   * doesn't reach its last step, so the counter and the position are reset here. The animator is
   * only unloaded, because `#show` can use it again.
   */
  #clear(): void {
    Tween.stop(this);
    this.#movement = undefined;
    this.#movements = 0;
    this.x = INSIDE;
    this.#glow.dispose();
    this.#animator?.unload();
  }

  #onTap(): void {
    // For other features this is false, and the tap does nothing.
    const item = this.#info?.id === WITH_ITEM.funcId && Item.getItemObject(0, WITH_ITEM.itemId);
    if (item) Tips.ins.showTipsByTipVo(new TipVO(ITEM_TIP, item));
  }

  protected override removeUI(): void {
    this.#clear();
    // Nothing reuses the animator after the removal. Without the reset, a later `#show` would pass
    // on the destroyed one.
    this.#animator?.destroy();
    this.#animator = undefined;
  }
}

classes.register('HomeTargetPreView', HomeTargetPreView);
