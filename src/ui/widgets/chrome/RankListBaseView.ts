import { ColorUtils } from '#data/ColorUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Component } from '#platform/kit/Component';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { ItemView } from '#ui/ItemView';
import { showMedal } from '#ui/widgets/places';
import { showFirst } from '#ui/widgets/showFirst';

interface Ranked {
  readonly rank?: number;
  readonly allRank?: number;
  readonly name?: string;
}

/** Text colour of all places below the third. */
const COMMON = 0x86310c;

/** Row of a ranking. The first three places have a badge, all others a number. */
export class RankListBaseView<T extends Ranked = Ranked> extends ItemView<T> {
  /** Badge of the first three places. Its states are "1", "2" and "3". */
  declare readonly rankImg: Component | undefined;
  declare readonly rankTxt: Label | undefined;
  declare readonly nameTxt: Label | undefined;
  /** Background of the row for the first place. This background is dark, so the text is light. */
  declare readonly firstBg: Image | undefined;
  textColor = COMMON;
  /** Set if every second row has a different background. */
  changeState = true;

  override update(): void {
    if (!this.data) return;
    const { data, rankImg, rankTxt, nameTxt } = this;
    const rank = data.rank || data.allRank || this.itemIndex + 1;
    const badgeColor = ColorUtils.RANK_COLORS[rank - 1];
    this.textColor = badgeColor ?? COMMON;
    if (this.firstBg) showFirst(this, this.firstBg, rank === 1);
    if (rankImg) showMedal(rankImg, rank);
    if (rankTxt) {
      rankTxt.visible = badgeColor === undefined;
      rankTxt.text = rank;
      rankTxt.textColor = this.textColor;
    }
    if (nameTxt) {
      nameTxt.text = data.name || Msg.getContent('common_rank_form_1');
      nameTxt.textColor = this.textColor;
    }
    if (this.changeState) this.currentState = this.itemIndex % 2 ? '2' : '1';
  }
}

classes.register('RankListBaseView', RankListBaseView);
