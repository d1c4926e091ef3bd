import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { TouchEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Image } from '#platform/kit/Image';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { disableBtn, enableBtn } from '#ui/common/locks';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { BAG_RED, ScrambleCon } from './ScrambleCon';
import type { BossScrambleViewSkin } from './skins';

const WIDTH = 728;
const TURN_MS = 500;
const SWIPE = 40;
const GROUNDS = 3;
const NONE = -1;

const scramble = () => ScrambleCon.in!;

export interface ScrambleBossStackView extends PartsOf<typeof BossScrambleViewSkin> {}

/** Window with the map of the scramble bosses. The map has several pages. */
export class ScrambleBossStackView extends UIView {
  static override skin = 'BossScrambleViewSkin';
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override commands = [
    Events.scrambleChanged,
    Events.scrambleBossesKnown,
    Events.scrambleBossLost,
    Events.levelChanged,
  ];
  readonly #grounds: Image[] = [];
  #page = NONE;
  #isTurning = false;
  #pressedAt = 0;

  protected override initUI(): void {
    super.initUI();
    this.bossList.layout = new AbsoluteLayout(ScrambleCon.in?.layout ?? []);
  }

  protected override addUI(): void {
    super.addUI();
    for (const [button, action] of [
      [this.leftBtn, () => this.#turn(-1)],
      [this.rightBtn, () => this.#turn(1)],
      [this.bagBtn, () => UI.in.openUI('ScrambleBossBagView')],
      [this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName })],
    ] as const) {
      this.onTap(button, action);
    }
    this.bindItem(this.bagBtn, BAG_RED);
    this.addL(this.mapGroup, 'touchBegin', ({ stageX }: TouchEvent) => {
      this.#pressedAt = stageX;
    });
    // Cancels the tap if the finger has moved far enough for a swipe. Otherwise the swipe would also open a
    // boss.
    this.addL(this.mapGroup, 'touchMove', ({ stageX }: TouchEvent) => {
      if (Math.abs(stageX - this.#pressedAt) > SWIPE) this.stage?.touch.takeOver();
    });
    this.addL(this.mapGroup, 'touchEnd', ({ stageX }: TouchEvent) => {
      const way = stageX - this.#pressedAt;
      if (Math.abs(way) > SWIPE) this.#turn(way > 0 ? -1 : 1);
    });
    ScrambleCon.in?.reqScrambleBossList();
  }

  override update(): void {
    if (!ScrambleCon.in) return;
    super.update();
    this.descTxt.runs = StringUtils.textToRichText(scramble().viewGetDescription().desc);
    this.#showMap();
  }

  override command(...[code]: Heard<this>): void {
    if (!ScrambleCon.in) return;
    if (code === Events.scrambleChanged) this.update();
    else this.#showMap();
  }

  protected override removeUI(): void {
    Tween.stop(this.landGroup);
    this.#page = NONE;
    this.#letTurn();
    super.removeUI();
  }

  #showMap(): void {
    const { pageCount, firstPage } = scramble();
    this.bossList.collection = scramble().viewGetList();
    for (let page = 0; page < pageCount; page++) {
      const ground = (this.#grounds[page] ??= new Image());
      Object.assign(ground, { x: WIDTH * page, width: WIDTH, height: this.mapGroup.height });
      this.updateImage(ground, ConstD.getScrambleBossBgUrl((page % GROUNDS) + 1));
      if (!ground.parent) this.groundGroup.addChild(ground);
    }
    if (this.#isTurning) return;
    if (this.#page === NONE) this.#page = firstPage;
    this.landGroup.x = -WIDTH * this.#page;
    this.#showArrows();
  }

  #turn(way: -1 | 1): void {
    const page = this.#page + way;
    if (this.#isTurning || page < 0 || page >= scramble().pageCount) return;
    this.#page = page;
    this.#isTurning = true;
    this.mapGroup.touchChildren = false;
    for (const arrow of [this.leftBtn, this.rightBtn]) disableBtn(arrow);
    Tween.on(this.landGroup)
      .to({ x: -WIDTH * page }, TURN_MS, Ease.quadInOut)
      .call(() => {
        this.#letTurn();
        this.#showArrows();
      });
  }

  #letTurn(): void {
    this.#isTurning = false;
    this.mapGroup.touchChildren = true;
  }

  #showArrows(): void {
    const { pageCount } = scramble();
    const page = this.#page;
    for (const [arrow, isThere, from, to] of [
      [this.leftBtn, page > 0, 0, page],
      [this.rightBtn, page < pageCount - 1, page + 1, pageCount],
    ] as const) {
      if (isThere) enableBtn(arrow);
      else disableBtn(arrow);
      // 0, because the red point only changes together with the page.
      this.regRed(arrow, 0, () => ScrambleCon.in?.isRedWithin(from, to), this, [], 'TR');
    }
  }
}

classes.register('ScrambleBossStackView', ScrambleBossStackView);
