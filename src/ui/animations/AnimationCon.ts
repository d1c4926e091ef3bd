import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { GameService } from '#platform/core/remote/GameService';
import { Layer } from '#platform/views/LayerManager';
import { Animation_RareItem } from './Animation_RareItem';
import { AnimationGrpInfo } from './AnimationGrpInfo';
import { AnimationInfo } from './AnimationInfo';

/** Groups of timed animations. All animations end when the player enters a scene. */
export class AnimationCon extends GameCom {
  /** Type of the group without limits. */
  static readonly TYPE_1 = 1;
  /** Type of the group that contains the animations of rare items. */
  static readonly TYPE_2 = 2;

  static #in: AnimationCon | undefined;

  private readonly _grpInfoDicByType = new Map(
    [
      new AnimationGrpInfo(AnimationCon.TYPE_1),
      new AnimationGrpInfo(AnimationCon.TYPE_2, 1, 3, Layer.SCENE_EFFECT),
    ].map(group => [group.type, group]),
  );

  /** Returns the current instance. Creates one if the player has none yet. */
  static get in(): AnimationCon | undefined {
    const player = !AnimationCon.#in && use('Player');
    if (player) GameService.createGameCom(AnimationCon, player, true);
    return AnimationCon.#in;
  }

  constructor() {
    super();
    AnimationCon.#in ??= this;
  }

  override onCreate(): void {
    this.addL(Events.mapEntered, this.clear);
  }

  override onDestroy(): void {
    this.clear();
    if (AnimationCon.#in === this) AnimationCon.#in = undefined;
    super.onDestroy();
  }

  getGrpInfoByType(type: number): AnimationGrpInfo | undefined {
    return this._grpInfoDicByType.get(type);
  }

  /** Shows an animation for each of these items or item IDs. */
  add_rareItem(items: ItemLike | number | readonly (ItemLike | number)[]): void {
    const Alert = classes.find('GetItemAlert');
    const group = this.getGrpInfoByType(AnimationCon.TYPE_2);
    for (const entry of [items].flat()) {
      const item = typeof entry === 'object' ? entry : Item.getItemObject(0, entry);
      if (item && Alert) AnimationInfo.create(new Alert(item), [new Animation_RareItem()], -1, group);
    }
  }

  private clear(): void {
    for (const group of this._grpInfoDicByType.values()) group.clearInfo();
  }
}

classes.register('com.AnimationCon', AnimationCon);
