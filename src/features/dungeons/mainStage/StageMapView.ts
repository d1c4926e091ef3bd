import { ConstD } from '#data/ConstD';
import { classes, isA } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { ChapterInfo } from './ChapterInfo';
import { MAP } from './chapterPlaces';
import { StageHelpCon } from './StageHelpCon';
import type { StageMapViewSkin } from './skins';

/** Duration of the animation that moves the player's portrait to the next chapter, in milliseconds. */
const JOURNEY = 500;

const stages = (): StageHelpCon | undefined => Player.in?.stageHelp;
const room = () => SceneManager.in.room;

export interface StageMapView extends PartsOf<typeof StageMapViewSkin> {}

/** Map of all chapters. It shows where the player is, and lets the player enter the next chapter. */
export class StageMapView extends DialogView {
  static override skin = 'StageMapViewSkin';
  readonly #hand = new EffectSlot();

  protected override initUI(): void {
    this.chapterList.layout = new AbsoluteLayout(StageHelpCon.LAYOUT_POSITION);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.addL(this.chapterList, 'itemTap', ({ data }) => this.#choose((data as ItemTap<ChapterInfo>).item));
  }

  override update(): void {
    const con = stages();
    if (!con) return;
    this.updateImage(this.landImg, ConstD.getCommonImg('stage_map_land', true));
    this.chapterList.collection = con.viewGetList();
    // In a story room, the map only shows a hand that points at the current chapter.
    const isStory = isA(room(), 'PlotRoom');
    const goesOn = !isStory && con.canEnter();
    const middle = con.viewGetCenterPosition(goesOn);
    Object.assign(this.handEffect, middle);
    this.#showHand(isStory || goesOn);
    this.headIcon.visible = !isStory;
    if (isStory) return;
    Object.assign(this.headIcon, con.viewGetPosition());
    this.validateNow();
    const shown = this.mapScroller.width;
    this.mapGroup.scrollH = Math.max(0, Math.min(middle.x - shown / 2, MAP.width - shown));
  }

  #showHand(isShown: boolean): void {
    this.#hand.show(this.handEffect, ConstD.getUIEffect('yindao_shou'), isShown ? 'xiaoshouzhi' : undefined);
  }

  #choose(chapter: ChapterInfo): void {
    const con = stages();
    if (isA(room(), 'PlotRoom')) {
      room()?.getAgentByRid(ownRid())?.quit();
      this.close();
    } else if (chapter.isCurrent || chapter.isPassed) UI.in.openUI('StageMapWindowView', chapter);
    // The player can only enter the next chapter, even if the player's level is high enough for later ones.
    else if (con && chapter === con.getNextChapterInfo() && con.canEnter()) this.#travel(con);
    else UI.in.openUI('StageHelpFailWindowView', chapter);
  }

  /**
   * Moves the player's portrait to the next chapter, then requests to enter the chapter. `onMainChapterId`
   * closes the map.
   */
  #travel(con: StageHelpCon): void {
    const { x, y } = con.viewGetPosition(true);
    this.#showHand(false);
    Tween.stop(this.headIcon);
    Tween.on(this.headIcon).to({ x, y }, JOURNEY).call(con.enterNewChapter, con);
  }

  protected override removeUI(): void {
    Tween.stop(this.headIcon);
    this.#hand.dispose();
  }
}

classes.register('StageMapView', StageMapView);
