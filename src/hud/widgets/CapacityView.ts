/*
 * Fills the texts from `Player.in`. The events in `commands` match the three values that `update`
 * reads, so another value would need its event there too.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { FontMerge } from '#ui/FontMerge';
import { View } from '#ui/View';
import type { CapacitySkin } from './skins';

export interface CapacityView extends PartsOf<typeof CapacitySkin> {}

/** Shows the player's name, level and grade. */
export class CapacityView extends View {
  static override skin = 'CapacitySkin';
  override touchEnabled = false;
  override touchChildren = false;
  override commands = [Events.nameChanged, Events.levelChanged, Events.gradeChanged];

  override update(): void {
    const player = Player.in;
    if (!player) return;
    const { nameTxt, levelTxt, gradeTxt, levelAndGradeGroup } = this;
    nameTxt.text = player.name;
    levelTxt.text = FontMerge.getKey('level_2', `${player.level}级`);
    // Without a grade, the text leaves the group instead of staying empty. A second update then
    // finds no parent and has nothing to remove.
    if (player.grade > 0) {
      gradeTxt.text = FontMerge.getKey('reincarnation_3', `${player.grade}转`);
      // Index 0 keeps the grade first in the group, even if it returns after a removal.
      levelAndGradeGroup.addChildAt(gradeTxt, 0);
    } else if (gradeTxt.parent) gradeTxt.parent.removeChild(gradeTxt);
  }
}

classes.register('CapacityView', CapacityView);
