/*
 * Shows the player's place in the story on a button and opens the stage map from it. `update`
 * writes the two texts that `#place` chooses, and the tap and the guide share `openMap`.
 */
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { mainRoom, plotRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { HomeMapBtnSkin } from './skins';

/** Code of the red point for a round that the player can start. */
const NEXT_ROUND = 10_020;

export interface WorldMapView extends PartsOf<typeof HomeMapBtnSkin> {}

/** Button with the names of the current chapter and round. A tap opens the map. */
export class WorldMapView extends View {
  static override skin = 'HomeMapBtnSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.button, this.openMap);
    this.regUI(this.button, 'DT');
    this.regGuide('WorldMapView.onTap', this.openMap);
    this.bindItem(this, NEXT_ROUND);
  }

  override update(): void {
    // The defaults turn missing names into empty labels.
    const [chapter = '', stage = ''] = this.#place();
    this.cnName.text = chapter;
    this.numberName.text = stage;
  }

  /**
   * In the main room, `lastRound` decides between the current names and those of the next round.
   * In the plot room the names come from a system parameter. Elsewhere the empty object yields two
   * undefined names.
   */
  #place(): readonly (string | undefined)[] {
    const room = mainRoom();
    const help = Player.in?.stageHelp;
    if (room && help) {
      return room.lastRound
        ? [help.viewGetRoundCNName(), help.viewGetRoundStageName()]
        : [help.viewGetNextRoundCNName(), help.viewGetNextRoundStageName()];
    }
    const { chapterName, stageName } = (plotRoom() && Data.getSystemParam('STAGE_MAP_NAME')) || {};
    return [chapterName, stageName];
  }

  openMap(): void {
    UI.in.openUI('StageMapView');
  }
}

classes.register('WorldMapView', WorldMapView);
