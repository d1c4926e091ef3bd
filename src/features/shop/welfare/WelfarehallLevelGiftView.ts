/*
 * Shows the level gifts with their items, condition and claim button. The page requests the gifts
 * when it opens, and `Welfarehall` raises an event once the answer is stored. Each row also
 * listens for itself, so that a new level, a new grade or a claim updates just the part that it
 * affects.
 */
import { enoughColor } from '#data/ColorUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import type { LevelGiftInfo } from './records';
import type { WelfarehallLevelBenefitsItemSkin, WelfarehallLevelBenefitsViewSkin } from './skins';
import { Welfarehall } from './Welfarehall';
import { showPrize, WelfarePage } from './WelfarePage';

export interface WelfarehallLevelGiftView extends PartsOf<typeof WelfarehallLevelBenefitsViewSkin> {}

/** Page with the gifts for levels. `TimeLimitView` also uses this page. */
export class WelfarehallLevelGiftView extends WelfarePage {
  static override skin = 'WelfarehallLevelBenefitsViewSkin';
  override commands = [Events.levelGiftsKnown, Events.levelGiftTaken];
  protected readonly banner = 3;

  protected override onShow(): void {
    // The answer arrives later in `onGetLevelGiftInfo`. Until then the list shows the statuses
    // that `Welfarehall` already holds.
    Welfarehall.in?.getLevelGiftInfo();
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  protected override showPage(): void {
    this.itemList.collection = Welfarehall.in?.viewGetLevelGiftList() ?? [];
  }
}

export interface WelfarehallLevelGiftItemView extends PartsOf<typeof WelfarehallLevelBenefitsItemSkin> {}

export class WelfarehallLevelGiftItemView extends ItemView<LevelGiftInfo> {
  static override skin = 'WelfarehallLevelBenefitsItemSkin';
  override commands = [Events.levelGiftTaken, Events.levelChanged, Events.gradeChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => Welfarehall.in?.receiveLevelGiftPrize(this.data.id));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.titleTxt.text = data.name;
    this.itemList.collection = data.itemArr;
    this.#showCondition();
    this.#showPrize();
  }

  /**
   * A claim concerns only the row with the same ID. A gift with a grade reacts to grade changes
   * and any other gift to level changes, since its condition shows only that one value.
   */
  override command(...[code, changed]: Heard<this>): void {
    const { data } = this;
    if (!data) return;
    if (code === Events.levelGiftTaken) {
      if (changed.id === data.id) this.#showPrize();
    } else if (code === (data.grade ? Events.gradeChanged : Events.levelChanged)) this.#showCondition();
  }

  #showPrize(): void {
    showPrize(this, this.data.status);
  }

  #showCondition(): void {
    const { grade, level } = this.data;
    const player = Player.in;
    // A grade other than 0 takes precedence over the level. With grade 0, level 30 and a player at
    // level 25, `own` is 25 and `wanted` is 30, so the condition isn't met. Without a player,
    // `own` falls back to 0.
    const [own = 0, wanted, key] = grade
      ? [player?.grade, grade, 'common_grade_desc']
      : [player?.level, level, 'common_level_desc'];
    const color = enoughColor(own >= wanted);
    this.conditionTxt.markup = Msg.getPHE('common_progress_5', own, Msg.getPHE(key, wanted), color);
  }
}

classes.register('WelfarehallLevelGiftView', WelfarehallLevelGiftView);
classes.register('WelfarehallLevelGiftItemView', WelfarehallLevelGiftItemView);
