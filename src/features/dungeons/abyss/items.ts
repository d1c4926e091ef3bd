/*
 * Draws the two kinds of cells on the abyss page from the same `AbyssItemInfo`: a stage with its
 * boss, and a stage's award. Both fill their parts in `update` and do nothing while they have no
 * data. The award cell also listens for claimed awards, and opens the reward window when its icon
 * is tapped.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { AbyssCon, REWARD_RED } from './AbyssCon';
import type { AbyssItemInfo } from './AbyssItemInfo';
import type { DungeonAbyssItem1ViewSkin, DungeonAbyssItem2ViewSkin } from './skins';

const FIGURE_SCALE = 0.5;

export interface DungeonAbyssItem1View extends PartsOf<typeof DungeonAbyssItem1ViewSkin> {}

/** Cell of a stage, with its boss. */
export class DungeonAbyssItem1View extends ItemView<AbyssItemInfo> {
  static override skin = 'DungeonAbyssItem1ViewSkin';
  /**
   * One slot per cell. Each `update` shows the current boss through it, and `removeUI` disposes of
   * it.
   */
  readonly #figure = new FigureSlot();

  protected override initUI(): void {
    this.kingPic.scale.set(FIGURE_SCALE);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.floorNameTxt.text = data.name;
    this.#figure.show(this.kingPic, data.res);
    this.markImg.visible = data.isPass;
    // Depends on the controller as well as on `data`, so the flag moves to another stage only when
    // the cells are updated again.
    this.curFlag.visible = data.id === AbyssCon.in?.nextDungeonID;
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

export interface DungeonAbyssItem2View extends PartsOf<typeof DungeonAbyssItem2ViewSkin> {}

/** Cell with the award for the first victory in a stage. */
export class DungeonAbyssItem2View extends ItemView<AbyssItemInfo> {
  static override skin = 'DungeonAbyssItem2ViewSkin';
  override commands = [Events.abyssAwardTaken];

  protected override initUI(): void {
    this.item.infoMap = GoodsItem_Base.LIST_STYLE_6;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.item, 'tap', event => {
      // Keeps the tap on the icon from travelling further up, then opens the window with the
      // cell's own data.
      event.stop();
      UI.in.openUI('DungeonAbyssRewardView', this.data);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.receivedImg.visible = data.hasReceive;
    this.floorNameTxt.text = data.name;
    // Only the first item of the award fits in the cell. The window gets the whole `data`.
    this.item.data = data.firstItems[0];
    const abyss = AbyssCon.in;
    // Registered on each update, because the check takes the stage as its argument and the cell
    // may have received another one.
    this.regRed(this.item, REWARD_RED, abyss?.checkRewardRedPoint, abyss, [data], ...TAB_CORNER);
  }

  /**
   * The event reaches every award cell that listens, so the ID picks the one to redraw.
   */
  override command(...[, { id }]: Heard<this>): void {
    if (id === this.data?.id) this.update();
  }
}

classes.register('DungeonAbyssItem1View', DungeonAbyssItem1View);
classes.register('DungeonAbyssItem2View', DungeonAbyssItem2View);
