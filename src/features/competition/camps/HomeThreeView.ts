/*
 * Shows the camp ranking and two controls on top of the city scene. An event says no more than
 * what kind of thing changed; the handlers then read the current state from the city again. Both
 * update methods go through `#city`, which returns nothing until the view is ready and the scene
 * type is `THREE_CAMPS`, so an event that comes too early or too late changes nothing. An entry of
 * the city's `rankList` becomes the data of one `HomeThreeRankItem`.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { CampRank } from '#scene/camps/ThreeCity';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import { campCity, ownAgent } from './agents';
import type { HomeThreeRankItemSkin, HomeThreeViewSkin } from './skins';

const LABEL_COLOR = 0xe9d7b3;

export interface HomeThreeView extends PartsOf<typeof HomeThreeViewSkin> {}

/**
 * Panel with the ranking of the three camps. A check box makes the camera follow the player. A button sends
 * the player back to the player's own camp.
 */
export class HomeThreeView extends View {
  static override skin = 'HomeThreeViewSkin';
  override commands = [Events.campCameraChanged, Events.campRankingChanged];

  constructor() {
    super();
    // Applies to the panel itself. `touchChildren` isn't changed here, because the check box and
    // the button still need taps.
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    this.rankList.touchEnabled = this.rankList.touchChildren = false;
    if (this.checkBox.labelDisplay) this.checkBox.labelDisplay.textColor = LABEL_COLOR;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.checkBox, 'change', () => campCity()?.changeFollowCamera(this.checkBox.selected));
    this.addL(this.campBtn, 'tap', () => ownAgent()?.moveToBornNode());
  }

  override command(...[code]: Heard<this>): void {
    // `commands` holds two events, so the `else` can only mean `campRankingChanged`. A third event
    // would need its own branch.
    if (code === Events.campCameraChanged) this.updateCheckBox();
    else this.updateRank();
  }

  override update(): void {
    this.updateCheckBox();
    this.updateRank();
  }

  #city() {
    return this.isReady && SceneManager.in.sceneType === SceneType.THREE_CAMPS ? campCity() : undefined;
  }

  updateCheckBox(): void {
    const city = this.#city();
    if (city) this.checkBox.selected = city.isFollowCamera;
  }

  updateRank(): void {
    const city = this.#city();
    if (city) this.rankList.collection = city.rankList;
  }
}

export interface HomeThreeRankItem extends PartsOf<typeof HomeThreeRankItemSkin> {}

export class HomeThreeRankItem extends ItemView<CampRank> {
  static override skin = 'HomeThreeRankItemSkin';

  override update(): void {
    if (!this.data) return;
    const { rank, camp, point } = this.data;
    // `index` counts from 1 in a message of words separated by commas: camp 2 takes element 1, the
    // second word. The order of the words in the message therefore has to match the numbers.
    const word = (key: string, index: number) => PHE.format(Msg.getContent(key).split(',')[index - 1]);
    this.rankTxt.markup = Msg.getPHE(
      'threecity_rank_msg',
      word('threecity_rank_name', rank),
      word('threecity_rank_camp', camp),
      point,
    );
  }
}

classes.register('HomeThreeView', HomeThreeView);
classes.register('HomeThreeRankItem', HomeThreeRankItem);
