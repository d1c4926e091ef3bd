/*
 * Copies the current room's name into a text field on each `update`. The view doesn't react to
 * touches.
 */
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import type { BattleSceneNameViewSkin } from './skins';

export interface BattleSceneNameView extends PartsOf<typeof BattleSceneNameViewSkin> {}

/** Shows the name of the current room. */
export class BattleSceneNameView extends View {
  static override skin = 'BattleSceneNameViewSkin';
  override touchEnabled = false;
  override touchChildren = false;

  override update(): void {
    const name = SceneManager.in.room?.name;
    // A missing or empty name clears the text, so the name of an earlier room doesn't stay on the
    // screen.
    this.nameTxt.markup = name ? PHE.format(name) : '';
  }
}

classes.register('BattleSceneNameView', BattleSceneNameView);
