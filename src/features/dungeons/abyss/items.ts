import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Animator } from '#platform/engine/animation/Animator';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { AbyssCon, REWARD_RED } from './AbyssCon';
import type { AbyssItemInfo } from './AbyssItemInfo';
import type { DungeonAbyssItem1ViewSkin, DungeonAbyssItem2ViewSkin } from './skins';

const FIGURE_SCALE = 0.5;
const IDLE = 'idle';
const CORNER = { x: -15, y: 15 };

export interface DungeonAbyssItem1View extends PartsOf<typeof DungeonAbyssItem1ViewSkin> {}

/** Cell of a stage, with its boss. */
export class DungeonAbyssItem1View extends ItemView<AbyssItemInfo> {
  static override skin = 'DungeonAbyssItem1ViewSkin';
  #figure: Animator | undefined = undefined;

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.floorNameTxt.text = data.name;
    if (data.res) {
      const { res } = data;
      const url = ConstD.getAnimatorUrl();
      this.#figure = RenderUtils.playAnimatorUrl(this.kingPic, this.#figure, res, res, IDLE, url, true);
      if (this.#figure) this.#figure.scaleX = this.#figure.scaleY = FIGURE_SCALE;
    } else this.#figure?.unload();
    this.markImg.visible = data.isPass;
    this.curFlag.visible = data.id === AbyssCon.in?.nextDungeonID;
  }

  protected override removeUI(): void {
    this.#figure?.destroy();
    this.#figure = undefined;
    super.removeUI();
  }
}

export interface DungeonAbyssItem2View extends PartsOf<typeof DungeonAbyssItem2ViewSkin> {}

/** Cell with the award for the first victory in a stage. */
export class DungeonAbyssItem2View extends ItemView<AbyssItemInfo> {
  static override skin = 'DungeonAbyssItem2ViewSkin';
  override commands = [Events.abyssAwardTaken];

  protected override initUI(): void {
    super.initUI();
    this.item.infoMap = GoodsItem_Base.LIST_STYLE_6;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.item, 'tap', event => {
      event.stop();
      UI.in.openUI('DungeonAbyssRewardView', this.data);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.receivedImg.visible = data.hasReceive;
    this.floorNameTxt.text = data.name;
    this.item.data = data.firstItems[0];
    const abyss = AbyssCon.in;
    this.regRed(this.item, REWARD_RED, abyss?.checkRewardRedPoint, abyss, [data], 'TR', CORNER);
  }

  override command(...[, { id }]: Heard<this>): void {
    if (id === this.data?.id) this.update();
  }
}

classes.register('DungeonAbyssItem1View', DungeonAbyssItem1View);
classes.register('DungeonAbyssItem2View', DungeonAbyssItem2View);
