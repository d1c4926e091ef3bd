import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { Tween } from '#platform/engine/tween/Tween';
import { View } from '../View';

/** The plot's part of the player. */
export class PlotView extends GameCom {}

/** Behind the lines of a plot. */
export class PlotDialogBg extends View {
  static override skin = 'PlotDialogBgSkin';
}

/** A change of power that floats up; the alerts write into it. */
class SystemFightPowerItem extends View {
  static override skin = 'SystemFightPowerItemSkin';
}

/** The notice that rolls over the screen. */
class SystemNoticeItem extends View {
  static override skin = 'SystemNoticeSkin';

  protected override removeUI(): void {
    Tween.stop(this);
    super.removeUI();
  }
}

class HillPaintPlayer extends View {}

/** What others fill, move and take away. */
const views = { PlotView, PlotDialogBg, SystemFightPowerItem, SystemNoticeItem, HillPaintPlayer };
for (const [name, type] of Object.entries(views)) classes.register(name, type);

type Views = typeof views;
declare module '#platform/core/classes' {
  interface Classes extends Views {}
}
