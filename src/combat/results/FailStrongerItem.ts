/*
 * Draws one piece of advice as an icon and a title picture, and follows its link on a tap. The
 * link is opened first, and only its success closes the result window and takes the player out of
 * the room.
 */
import { ConstD } from '#data/ConstD';
import { classes, type Of } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import type { FailStrongerItemSkin } from '../skins';

/** Advice that is shown after a defeat. A tap opens the recommended game feature and leaves the room. */
export interface FailStrongerItem extends PartsOf<typeof FailStrongerItemSkin> {}
export class FailStrongerItem extends ItemView<Of<'StrongInfo'> | undefined> {
  static override skin = 'FailStrongerItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', this.#follow);
  }

  override update(): void {
    const row = NewFunction.newFunctionCfg(this.data?.funcId ?? 0);
    this.updateImage(this.iconImg, ConstD.getOpenFunctionIcon(String(row?.icon ?? '')));
    this.updateImage(this.titleImg, ConstD.getOpenFunctionIcon(row?.titleRes));
  }

  #follow(): void {
    const { data } = this;
    // If the link can't be opened, the window stays and its countdown goes on.
    if (!data?.linkType || !LinkUtils.openTypeLink(data.linkType, data.linkParam)) return;
    const scenes = SceneManager.in;
    // Recorded before the player quits, so that code which runs on leaving the room can already
    // read it.
    scenes.lastStrongerInfo = data;
    // Closing makes the pages forget their result, which stops the countdown.
    UI.in.closeUI('BattleResultView');
    scenes.room?.getAgentByRid(ownRid())?.quit();
  }
}

classes.register('com.FailStrongerItem', FailStrongerItem);
