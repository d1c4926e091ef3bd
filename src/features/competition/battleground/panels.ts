/*
 * Fills two panels from the city the player is in and from `TroBattleCon`. The city's
 * `troBatGroId` serves as the floor number in one panel and as the row of ChaosBattlefieldData in
 * the other. The reward panel follows the event for changed points, and its taps go to the
 * component, which decides whether a request is sent.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { TroubledBattleGroundCity } from '#scene/cities/TroubledBattleGroundCity';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { HomeBossFloorViewSkin, TroubledBattleRewardSkin } from './skins';
import { TroBattleCon } from './TroBattleCon';

// Panels that the main interface shows while the player is on the battleground

const SKIN = 'HomeBossFloorViewSkin';
/**
 * Returns 0 for any other city and for none.
 */
const floorOf = (city: unknown) => (city instanceof TroubledBattleGroundCity ? city.troBatGroId : 0);

/**
 * Merges with the class of the same name, so that the parts of the skin are typed as its fields.
 */
export interface BossFloorView extends PartsOf<typeof HomeBossFloorViewSkin> {}

/** Panel with the number of the player's current floor, and a button that opens the rules. */
export class BossFloorView extends View {
  static override skin = SKIN;

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: SKIN }));
  }

  override update(): void {
    const { city } = SceneManager.in;
    // Empty without a city. In a city without a floor, the 0 becomes 1; floor 3 stays 3.
    this.floorTxt.text = city ? floorOf(city) || 1 : '';
  }
}

export interface TroubledBattleReward extends PartsOf<typeof TroubledBattleRewardSkin> {}

/** Panel with the player's points and the next reward. A tap claims the reward. */
export class TroubledBattleReward extends View {
  static override skin = 'TroubledBattleRewardSkin';
  readonly #glow = new EffectSlot();
  override commands = [Events.TroubledBattleGroundPointChanged];

  protected override addUI(): void {
    super.addUI();
    // Listens on the whole panel, not on a button in it.
    this.addL(this, 'tap', () => TroBattleCon.in?.reqTroubledBattleGroundAward());
  }

  override update(): void {
    const ground = TroBattleCon.in;
    if (!ground) return;
    const { point, reward } = ground.viewGetPointAndReward();
    this.labelDisplay.markup = `${Msg.getPHE('tro_home_point_desc', point)}\n${Msg.getPHE('tro_home_reward_desc', reward)}`;
    if (ground.viewGetCanClaim()) {
      // The glow marks a reward that can be claimed. It is removed as soon as the points no longer
      // reach the next goal, such as right after a claim.
      this.#glow.show(this.taskEffect, ConstD.getUIEffect('task/renwuwancheng/'), 'renwuwancheng');
    } else this.#glow.dispose();
    const floor = Data.getItem('ChaosBattlefieldData', floorOf(SceneManager.in.city));
    // The lines above don't depend on the floor, the two below do.
    if (!floor) return;
    this.pointDesc.markup = Msg.getPHE('tro_point_desc', floor.integralNum);
    const [item] = DropGroupUtils.getAllDropItems(floor.rewardDropId);
    this.itemDesc.markup = item ? Msg.getPHE('tro_item_desc', item.itemTipsColorName, item.num) : '';
  }

  protected override removeUI(): void {
    this.#glow.dispose();
  }
}

classes.register('BossFloorView', BossFloorView);
classes.register('TroubledBattleReward', TroubledBattleReward);
