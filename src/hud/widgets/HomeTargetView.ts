import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { isPlanShown } from './isPlanShown';
import type { HomeTargetViewSkin } from './skins';

const DONE_COLOR = 0x31ff01;
const UNFINISHED_COLOR = 0xff0909;
/** Code of the banner's red point. */
const RED = 20_707;

export interface HomeTargetView extends PartsOf<typeof HomeTargetViewSkin> {}

/**
 * Shows the first unfinished task of the player's target plan. If all tasks are finished, shows a task whose
 * reward the player can claim.
 */
export class HomeTargetView extends View {
  static override skin = 'HomeTargetViewSkin';
  readonly #frame = new EffectSlot();
  readonly #halo = new EffectSlot();
  override commands = [
    Events.planIdChanged,
    Events.plansChanged,
    Events.maxRoundIdChanged,
    Events.fairylandRecordIdChanged,
    Events.maxTowerIdChanged,
    Events.dayAbyssDungeonIdChanged,
    Events.functionOpened,
    Events.targetPreviewHidden,
  ];

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => UI.in.openUI('TargetGrowStackView'));
  }

  override command(): void {
    this.later(this.update);
  }

  override update(): void {
    if (!this.isEntered) return;
    const plan = use('Plan')?.getPlanDataByPlanId(Player.in?.planId);
    const task = plan?.readyItem ?? plan?.unFinishItem;
    if (plan && !task) {
      // Hides the banner if it has no text from an earlier task, because the banner would be an empty frame.
      if (!this.labelDisplay.text) this.visible = false;
      return;
    }
    if (task) {
      const value = colored(task.state ? DONE_COLOR : UNFINISHED_COLOR, task.taskProcessValue);
      const story = colored('#FFFFFF', task.desc || plan?.desc);
      this.labelDisplay.markup = `${task.taskProcess}${value}<br>${story}`;
      this.updateImage(this.icon, task.iconItem?.fullIcon);
    }
    const isShown = isPlanShown();
    this.visible = isShown;
    const url = ConstD.getUIEffect;
    this.#frame.show(this.effect, url('vornjihua_kuang/'), isShown ? 'vornjihua_kuang' : undefined);
    this.#halo.show(this.rewardEffect, url('vornjihua_quan/'), isShown ? 'vornjihua_quan' : undefined);
    this.bindItem(this, RED);
  }

  protected override removeUI(): void {
    this.#frame.dispose();
    this.#halo.dispose();
  }
}

classes.register('HomeTargetView', HomeTargetView);
