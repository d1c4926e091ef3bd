import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { DiamondComposeLevel } from './DiamondCompose';
import { DiamondCon } from './DiamondCon';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import type { DiamondTabViewSkin } from './skins';

const CORNER = ['TR', { x: -8, y: 10 }] as const;

export interface DiamondTabView extends PartsOf<typeof DiamondTabViewSkin> {}

/** List entry for the recipes of one diamond colour and level. */
export class DiamondTabView<T = DiamondComposeLevel> extends ItemView<T | undefined> {
  static override skin = 'DiamondTabViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.show(data);
  }

  protected show(data: T): void {
    const level = data as DiamondComposeLevel;
    this.showDiamonds(level.dQuality, level.dLevel);
    const diamonds = DiamondCon.in;
    this.regRed(this, 42_021, diamonds?.checkSuitCanCompose, diamonds, [level], ...CORNER);
  }

  protected showDiamonds(quality: number, count: number): void {
    this.labelTxt.text = Msg.getPHE('diamond_tab_2', DiamondCon.in?.getStrOrIconByDQuality(quality) ?? '');
    this.repeatView.set_iconSource(DiamondCon.in?.getStrOrIconByDQuality(quality, false));
    this.repeatView.set_curVal(count);
  }
}

/** List entry for a suit. It shows the colour and level of the suit's diamonds. */
export class DiamondTabView2 extends DiamondTabView<DiamondSuitInfo> {
  protected override show(suit: DiamondSuitInfo): void {
    this.showDiamonds(suit.cfg.color1 ?? 0, suit.num);
    const diamonds = DiamondCon.in;
    this.regRed(this, 42_011, diamonds?.checkSuitCanActive, diamonds, [suit], ...CORNER);
  }
}

classes.register('DiamondTabView', DiamondTabView);
classes.register('DiamondTabView2', DiamondTabView2);
