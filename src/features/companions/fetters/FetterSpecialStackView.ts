/*
 * Shows the special level of a bond with an experience bar, and offers two buttons that feed it
 * the same item. Both send a request through `FetterCon`, and the page redraws when the matching
 * event names the bond shown. `FetterSpecialLevelInfo` supplies the price, the experience and the
 * power gain, and turns surplus experience into further levels.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { pauseTaps } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { FontMerge } from '#ui/FontMerge';
import { StackViewBase } from '#ui/StackViewBase';
import { showBar } from '#ui/widgets/bars/BarRun';
import { FetterCon, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import type { FetterSpecialStackViewSkin } from './skins';

export interface FetterSpecialStackView extends PartsOf<typeof FetterSpecialStackViewSkin> {}

/**
 * Page on which the player raises the special level of a bond. One button uses a single item, the other one all items
 * that the next level needs.
 */
export class FetterSpecialStackView extends StackViewBase<FetterInfo> {
  static override skin = 'FetterSpecialStackViewSkin';
  override commands = [Events.chainSpecialRaised];

  protected override initUI(): void {
    // Without a slide time the bar moves to a new value at once.
    this.bar.slideDuration = 0;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.upLevelBtn, () => {
      if (this.viewData) FetterCon.in?.reqGradeUpChain(this.viewData.id);
    });
    this.onTap(this.autoUpLevelBtn, () => {
      const { viewData: chain } = this;
      if (!chain) return;
      const track = chain.get_sLvInfo();
      const held = BagItems.in?.getItemNumByItemId(track.get_consumeItem()) ?? 0;
      // Counts one item as one point of experience. If the level needs 100, 30 are there and 50
      // items are held, the count is 50. With 90 held it is 70. It is at least 1, so a request
      // also goes out with no items held.
      const count = Math.max(1, Math.min(held, track.get_consumeNumber() - track.get_exp()));
      // A second tap would use the items for another level.
      pauseTaps();
      FetterCon.in?.reqGradeUpChain(chain.id, count);
    });
  }

  override update(): void {
    const { viewData: chain } = this;
    if (!chain) return;
    this.invalidateState();
    const track = chain.get_sLvInfo();
    this.curLvTxt.text = FontMerge.getKey('level_3', track.get_level());
    this.nextLvTxt.text = FontMerge.getKey('level_3', track.get_level() + 1);
    this.costView.itemId_1 = track.get_consumeItem();
    // Price of one tap on `upLevelBtn`, which sends no count. It isn't the amount for the whole
    // level.
    this.costView.costNum_1 = 1;
    this.powerNumTxt.text = FontMerge.getKey('ability_1', `+${Math.round(track.get_upAbility())}`);
    showBar(this.bar, track.get_consumeNumber(), track.get_exp());
    this.bindItem(this.upLevelBtn, Red.SPECIAL, chain.redKeys);
    this.bindItem(this.autoUpLevelBtn, Red.SPECIAL, chain.redKeys);
  }

  override command(...[, event]: Heard<this>): void {
    if (this.viewData && event.idArr.includes(this.viewData.id)) this.update();
  }

  protected override getCurrentState(): string {
    return this.viewData?.get_sLvInfo().get_isFullLevel() ? 'full' : 'not_full';
  }
}

classes.register('FetterSpecialStackView', FetterSpecialStackView);
