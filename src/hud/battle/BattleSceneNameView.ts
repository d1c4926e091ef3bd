import { Data } from '#data/Data';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { StringUtils } from '#platform/core/StringUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { isOnFormerGround } from '#scene/map/formerGround';
import { belowIcons } from '#ui/insets';
import { beginShow, inTurn, NEWS, When } from '#ui/inTurn';
import { mainRoom } from '#ui/ownRoomAgent';
import { beginWords, endWords } from '#ui/spoken';
import { View } from '#ui/View';
import type { BattleSceneNameViewSkin, ChapterTitleSkin } from './skins';

const [FADE, STAY] = [300, 2200];
/** Between two looks at the ground. */
const LOOK = 100;
const CHAPTER = 'chapter';
const UNDER_ICONS = 24;

export interface ChapterTitle extends PartsOf<typeof ChapterTitleSkin> {}

/** A new chapter's name, large over its first ground. */
export class ChapterTitle extends View {
  static override skin = 'ChapterTitleSkin';
  override touchEnabled = false;
  override touchChildren = false;

  constructor(private readonly chapter: number) {
    super();
    // Between the icons, with the advert beside them, and the heads of those who fight.
    Object.assign(this, { left: 190, right: 216, top: belowIcons() + UNDER_ICONS, alpha: 0 });
  }

  protected override addUI(): void {
    super.addUI();
    beginShow(2 * FADE + STAY, CHAPTER, () => this.parent?.removeChild(this));
    beginWords(this);
    Tween.on(this)
      .to({ alpha: 1 }, FADE)
      .wait(STAY)
      .to({ alpha: 0 }, FADE)
      .call(() => this.parent?.removeChild(this));
  }

  override update(): void {
    const [number, name] = (Data.getItem('MainChapterData', this.chapter)?.section ?? '').split(' ');
    this.numberTxt.text = name && number;
    this.nameTxt.text = name || number;
  }

  protected override removeUI(): void {
    Tween.stop(this);
    endWords(this);
    super.removeUI();
  }
}

export interface BattleSceneNameView extends PartsOf<typeof BattleSceneNameViewSkin> {}

/** The name of the place where the player fights. */
export class BattleSceneNameView extends View {
  static override skin = 'BattleSceneNameViewSkin';
  /** In which the player was last. */
  #chapter = 0;
  override touchEnabled = false;
  override touchChildren = false;

  override update(): void {
    const name = use('SceneManager')?.room?.name;
    this.nameTxt.runs = StringUtils.textToRichText(name ? PHE.format(name) : '');
    const chapter = Data.getItem('CopyData', mainRoom()?.mainRoundId ?? 0)?.sectionId;
    if (!chapter || chapter === this.#chapter) return;
    if (this.#chapter) Functor.delay(() => this.#announce(chapter), LOOK);
    this.#chapter = chapter;
  }

  /** As soon as its own ground is there, and before all else that he has to hear of. */
  #announce(chapter: number): void {
    if (isOnFormerGround()) {
      beginShow(2 * LOOK, CHAPTER);
      Functor.delay(() => this.#announce(chapter), LOOK);
    } else
      inTurn(() => LayerManager.addLayer(Layer.SCENE_EFFECT, new ChapterTitle(chapter)), When.PLACE, NEWS);
  }
}

classes.register('BattleSceneNameView', BattleSceneNameView);
classes.register('ChapterTitle', ChapterTitle);
