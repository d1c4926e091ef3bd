/*
 * Shows the rewards that the player can still get in the current team dungeon. `initUI` prepares
 * the grid once, and `update` finds the dungeon through the room and builds the list anew. If the
 * room or the dungeon doesn't fit, `update` returns early and the list keeps its content.
 */
import { classes, isA } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import type { RewardPreViewSkin } from '#player/tips/skins';
import { SceneManager } from '#scene/SceneManager';
import { DialogView } from '#ui/DialogView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { TeamDungeonCon } from './TeamDungeonCon';

export interface RewardPreView extends PartsOf<typeof RewardPreViewSkin> {}

/** Window with the rewards of the team dungeon in which the player is fighting. */
export class RewardPreView extends DialogView {
  static override skin = 'RewardPreViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
    this.itemList.layout = new GridLayout({ columns: 4, justify: 'gaps', rowGap: 46, pad: [8, 10, 42, 10] });
  }

  override update(): void {
    const room = SceneManager.in.room;
    if (!isA(room, 'TeamDungeonRoom')) return;
    const { teamDungeonId } = room;
    const teams = TeamDungeonCon.in;
    const dungeon = teams?.getTeamDungeonInfoById(teamDungeonId);
    if (!dungeon) return;
    // The rewards of the first victory come first and are left out once `isFirstPass` is true. The
    // normal drops need a remaining entry. With neither, the list is empty.
    const firstItems = dungeon.isFirstPass ? [] : dungeon.firstDropItemArr;
    const drops = teams?.remainingTimes ? dungeon.dropItemArr : [];
    this.itemList.collection = [...firstItems, ...drops];
  }
}

classes.register('RewardPreView', RewardPreView);
