import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import { classes, use } from '#platform/core/classes';
import type { Animator } from '#platform/engine/animation/Animator';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { playDragonBoneRes, unloadPlayDragonBoneRes } from '#ui/common/figures';
import { show } from '#ui/widgets/show';
import { Player } from '../Player';
import { ItemBaseTip } from './ItemBaseTip';
import type { ItemActivationTipSkin } from './skins';

// Sub-types of items. All other items activate companions.
const TITLE = 8;
const EXTERIOR = 54;
const SOLDIER_EXTERIOR = 63;
/** Type of exteriors that have their own animated figure. */
const WHOLE_FIGURE = 4;
/** Distance in pixels by which a title moves up and down. */
const FLOAT = 10;

/** Returns the companion, exterior or title that the item activates. */
function activatedBy({ id, subType }: ItemLike): any {
  if (subType === TITLE) return use('TitleCon')?.getInfoByItemId(id);
  const player = Player.in;
  if (subType === EXTERIOR) return player?.avatarTrain?.getItemMap(id);
  if (subType === SOLDIER_EXTERIOR) return use('SoldierCon')?.sysInfo.exteriorMap[id];
  return player?.assistController?.getInfoByItemId(id);
}

export interface ItemActivationTip
  extends Pick<
    PartsOf<typeof ItemActivationTipSkin>,
    'bustGrp' | 'bustContainer' | 'addPowerGrp' | 'addPowerTxt'
  > {}

/**
 * Tip of an item that activates a companion, a title or an exterior. Shows the figure and the power that the
 * player gains.
 */
export class ItemActivationTip extends ItemBaseTip {
  static override skin = 'ItemActivationTipSkin';
  #figure: Animator | undefined;

  override update(): void {
    super.update();
    const { item } = this;
    if (!item) return;
    const info = activatedBy(item);
    show(this.bustGrp, !!info);
    show(this.addPowerGrp, !!info);
    if (!info) return;
    this.updateEffectPos();
    const { scaleX } = this.bustContainer;
    const isOwnFigure =
      item.subType === SOLDIER_EXTERIOR || (item.subType === EXTERIOR && info.type === WHOLE_FIGURE);
    const name = item.subType === EXTERIOR ? info.dragonBones : info.effectRes;
    if (isOwnFigure && name) {
      unloadPlayDragonBoneRes(this.bustContainer);
      const root = ConstD.getAnimatorUrl();
      const action = info.effectActionName || 'idle';
      this.#figure = RenderUtils.playAnimatorUrl(
        this.bustContainer,
        this.#figure,
        name,
        name,
        action,
        root,
        true,
      );
    } else {
      this.#figure?.unload();
      playDragonBoneRes(this.bustContainer, item, scaleX);
    }
    this.addPowerTxt.text = info.activateAbility;
  }

  /** Places the figure. The tables contain the height and the scale for each figure. */
  updateEffectPos(): void {
    const { id, subType } = this.item!;
    const { top = 0, bottom = 0, scale = 0 } = Data.getActivateItemEffectPos(subType, id);
    const { bustGrp, bustContainer } = this;
    bustGrp.height = top + bottom;
    bustContainer.y = top;
    bustContainer.scale.set(scale);
    Tween.stop(bustContainer);
    if (subType !== TITLE) return;
    Tween.on(bustContainer, { loop: true })
      .to({ y: top - FLOAT }, 500, Ease.quadInOut)
      .to({ y: top }, 500, Ease.quadInOut);
  }

  protected override removeUI(): void {
    Tween.stop(this.bustContainer);
    unloadPlayDragonBoneRes(this.bustContainer);
    this.#figure?.destroy();
    this.#figure = undefined;
    super.removeUI();
  }
}

classes.register('ItemActivationTip', ItemActivationTip);
