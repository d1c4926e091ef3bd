/*
 * Shows the current meridian level and lets the player raise it. The values come from
 * `HeroVein.in`; the window itself keeps only the chart. A tap on `breakBtn` just sends the
 * request, and the display changes after `HeroVein` has stored the reply and dispatched
 * `meridianRaised`. `update` sets the chart at once, whereas `command` animates the newly lit
 * point.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Item } from '#data/items';
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import { HeroVein, RED } from './HeroVein';
import type { JingMaiMainViewSkin } from './skins';
import { VeinChart } from './VeinChart';

/** Number of points in each chart. The next level after the last point begins a new chart. */
const POINTS = 10;

/**
 * Merges with the class below, so that the parts of the skin are typed members of the view.
 */
export interface JingMaiMainView extends PartsOf<typeof JingMaiMainViewSkin> {}

/**
 * Window of the meridian, with its attributes, the cost of the next level, and a picture that shows the
 * progress.
 */
export class JingMaiMainView extends PanelView {
  static override skin = 'JingMaiMainViewSkin';
  override commands = [Events.meridianRaised];
  #chart!: VeinChart;

  protected override initUI(): void {
    this.#chart = new VeinChart(this.GrpBall, this.GrpLine);
  }

  protected override addUI(): void {
    super.addUI();
    const { breakBtn, getLab, checkBox } = this;
    this.bindItem(breakBtn, RED);
    this.onTap(breakBtn, () => HeroVein.in?.reqUpVeinLv(checkBox.selected));
    this.addL(checkBox, 'change', this.#showCost);
    this.onTap(getLab, () => {
      // The row of the current level carries the cost of the next one, so `current` is read here,
      // not `next`.
      const { consumeType = 0, itemMarketId: marketId } = HeroVein.in?.current ?? {};
      const item = Item.getItemObject(0, consumeType);
      if (item) UI.in.openUI('BuyMaterialWindow', marketId ? { item, marketId } : { item });
    });
  }

  override update(): void {
    this.#showLevel();
    this.#chart.show(HeroVein.in?.current?.ball ?? 0);
  }

  override command(): void {
    this.#showLevel();
    // `run` lights only the point with this number and relies on the earlier ones being lit
    // already. A level with `ball` 0 turns them all off.
    this.#chart.run(HeroVein.in?.current?.ball ?? 0);
  }

  #showCost(): void {
    const { consumeType = 0, consumeNumber = 0 } = HeroVein.in?.current ?? {};
    this.costView.itemId_1 = consumeType;
    this.costView.costNum_1 = consumeNumber;
  }

  #showLevel(): void {
    const { current, next, curAtts = [] } = HeroVein.in ?? {};
    this.#showCost();
    this.nameLab.text = current?.position ?? '';
    this.lvLab.text = Msg.getPHE('bagua_five_element_level_2', current?.period ?? 0);
    this.list1.collection = styled(curAtts, AttStyle.NOW);
    this.powerLab.text = Math.floor(AbilityUtils.calculateAttListAbility(curAtts));
    // Not the label itself, because quick taps then go on after the last point of a meridian.
    this.breakBtn.labelDisplay!.text = Msg.getPHE(current?.ball === POINTS ? 'next_guard' : 'break_level');
    // On the last level there is no next row, so the second list repeats the current attributes in
    // another style.
    this.list2.collection = next
      ? styled(PropUtils.getPropsByCfg(next.meridian), AttStyle.NEXT)
      : PropUtils.buildStyleArr(curAtts, AttStyle.FULL);
    this.breakBtn.visible = this.getLab.visible = this.costView.visible = !!next;
    this.checkBox.visible = !!next && !!current?.itemMarketId;
    this.levelMax.visible = !next;
  }

  protected override removeUI(): void {
    // Stops the running line animations and empties the queue, so that no point is lit after the
    // window is gone.
    this.#chart.clear();
  }
}

classes.register('JingMaiMainView', JingMaiMainView);
