/*
 * Fills a small window from the boss that it receives as params, reading the difficulty after the
 * current one. Whether such a difficulty exists decides the state of the skin, and only then are
 * stars, rewards and power filled in.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { StarUtils } from '#data/StarUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { SpecialBossInfo } from './SpecialBossInfo';
import type { SpecialBossIntViewSkin } from './skins';

export interface SpecialBossIntView extends PartsOf<typeof SpecialBossIntViewSkin> {}

/** Window about the next difficulty of a boss. It shows the rewards and the required power. */
export class SpecialBossIntView extends DialogView<SpecialBossInfo> {
  static override skin = 'SpecialBossIntViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    for (const list of [this.starList1, this.starList2]) list.layout = new GridLayout({ rows: 1, gap: 2 });
  }

  override update(): void {
    const { params: boss } = this;
    if (!boss) return;
    this.panelBottomView.title = Msg.getContent('common_introduction_title');
    this.descTxt.markup = Msg.getPHE('special_boss_intro');
    const { next } = boss;
    this.currentState = next ? 'not_full' : 'full';
    // At the highest difficulty the state full hides the parts below, so they needn't be filled.
    if (!next) return;
    const stars = next.starDifficulty ?? 0;
    // The same number is passed twice, so the row is as long as the difficulty has stars, unlike
    // in the main window, where maxStarNum is passed.
    for (const list of [this.starList1, this.starList2]) StarUtils.setStarData(list, stars, 1, stars);
    this.itemList.collection = boss.nextDrops;
    this.powerTxt.text = Msg.getPHE('common_ability_desc', CurrencyConstD.formatMoney(next.PowerLimit ?? 0));
  }
}

classes.register('SpecialBossIntView', SpecialBossIntView);
