import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { DiamondComposeLevel } from './DiamondCompose';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import type { DiamondTabViewSkin } from './skins';

/** Position of the red point: the upper right corner, moved by some pixels. */
const CORNER = ['TR', { x: -8, y: 10 }] as const;

export interface DiamondEntry extends PartsOf<typeof DiamondTabViewSkin> {}

/** List entry that shows the colour and the level of diamonds. */
export abstract class DiamondEntry<T = unknown> extends ItemView<T | undefined> {
  static override skin = 'DiamondTabViewSkin';

  protected abstract show(data: T): void;

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.show(data);
  }

  protected showDiamonds(quality: number, count: number): void {
    this.labelTxt.text = Msg.getPHE('diamond_tab_2', DiamondCon.in?.getStrOrIconByDQuality(quality) ?? '');
    this.repeatView.set_iconSource(DiamondCon.in?.getStrOrIconByDQuality(quality, false));
    this.repeatView.set_curVal(count);
  }
}

/** List entry for the recipes of one diamond colour and level. */
export class DiamondTabView extends DiamondEntry<DiamondComposeLevel> {
  protected override show(level: DiamondComposeLevel): void {
    this.showDiamonds(level.dQuality, level.dLevel);
    const diamonds = DiamondCon.in;
    this.regRed(this, Red.RECIPE_LEVEL, diamonds?.checkSuitCanCompose, diamonds, [level], ...CORNER);
  }
}

/** List entry for a suit. */
export class DiamondTabView2 extends DiamondEntry<DiamondSuitInfo> {
  protected override show(suit: DiamondSuitInfo): void {
    this.showDiamonds(suit.cfg.color1 ?? 0, suit.num);
    const diamonds = DiamondCon.in;
    this.regRed(this, Red.SUIT, diamonds?.checkSuitCanActive, diamonds, [suit], ...CORNER);
  }
}

classes.register('DiamondTabView', DiamondTabView);
classes.register('DiamondTabView2', DiamondTabView2);
