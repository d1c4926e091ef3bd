/*
 * Shows the scramble bosses on a wide strip of pages and moves the strip sideways by arrow or
 * swipe. `#page` is the page that is shown or being turned to, and `#isTurning` protects the
 * movement: while it is set, redraws leave the position and the arrows alone. Both ways of turning
 * go through `#turn`, and its tween ends with `#letTurn` and `#showArrows`, which open the
 * controls again.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { TouchEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Image } from '#platform/kit/Image';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { disableBtn, setBtnEnabled } from '#ui/common/locks';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { BAG_RED, PAGE_WIDTH, ScrambleCon } from './ScrambleCon';
import type { BossScrambleViewSkin } from './skins';

const TURN_MS = 500;
/** Minimum distance of a swipe in pixels. */
const SWIPE = 40;
/** Number of background pictures, which repeat after the last one. */
const PICTURES = 3;
/**
 * Means that no page has been chosen yet, so `#showMap` starts at `firstPage`.
 */
const NONE = -1;

const scramble = () => ScrambleCon.in!;

export interface ScrambleBossStackView extends PartsOf<typeof BossScrambleViewSkin> {}

/** Window with the map of the scramble bosses. The map has several pages. */
export class ScrambleBossStackView extends PanelView {
  static override skin = 'BossScrambleViewSkin';
  override commands = [
    Events.scrambleChanged,
    Events.scrambleFightStarted,
    Events.scrambleHolderChanged,
    Events.levelChanged,
    Events.itemsChanged,
  ];
  /**
   * Background pictures by page. They are created once and used again in later redraws.
   */
  readonly #grounds: Image[] = [];
  #page = NONE;
  #isTurning = false;
  #pressedAt = 0;

  protected override initUI(): void {
    this.bossList.layout = new AbsoluteLayout(ScrambleCon.in?.layout ?? []);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.leftBtn, () => this.#turn(-1));
    this.onTap(this.rightBtn, () => this.#turn(1));
    this.onTap(this.bagBtn, () => UI.in.openUI('ScrambleBossBagView'));
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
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
      const distance = stageX - this.#pressedAt;
      // A finger that moves to the left turns to the next page. From 300 to 200 the distance is
      // -100, which gives a step of 1. A distance of exactly 40 isn't a swipe.
      if (Math.abs(distance) > SWIPE) this.#turn(distance > 0 ? -1 : 1);
    });
    ScrambleCon.in?.reqScrambleBossList();
  }

  override update(): void {
    if (!ScrambleCon.in) return;
    this.descTxt.markup = scramble().viewGetDescription().desc;
    this.#showMap();
  }

  override command(...[code]: Heard<this>): void {
    if (!ScrambleCon.in) return;
    if (code === Events.scrambleChanged) this.update();
    // The red points of the arrows depend on the items that a fight costs.
    else if (code === Events.itemsChanged) this.#showArrows();
    else this.#showMap();
  }

  /**
   * Stopping the tween means that its final call can't be relied on, so the lock is released here.
   * Otherwise the map could open again without reacting to taps. Resetting the page makes the next
   * opening start at `firstPage`.
   */
  protected override removeUI(): void {
    Tween.stop(this.landGroup);
    this.#page = NONE;
    this.#letTurn();
  }

  #showMap(): void {
    const { pageCount, firstPage } = scramble();
    this.bossList.collection = scramble().viewGetList();
    for (let page = 0; page < pageCount; page++) {
      const ground = (this.#grounds[page] ??= new Image());
      ground.x = PAGE_WIDTH * page;
      ground.width = PAGE_WIDTH;
      ground.height = this.mapGroup.height;
      // The pictures are numbered from 1. Page 2 gets picture 3, and page 3 starts again with 3 %
      // 3 + 1 = 1.
      this.updateImage(ground, ConstD.getScrambleBossBgUrl((page % PICTURES) + 1));
      if (!ground.parent) this.groundGroup.addChild(ground);
    }
    // The tween controls the position during a turn. Setting `x` here would make the map jump.
    if (this.#isTurning) return;
    if (this.#page === NONE) this.#page = firstPage;
    this.landGroup.x = -PAGE_WIDTH * this.#page;
    this.#showArrows();
  }

  #turn(step: -1 | 1): void {
    const page = this.#page + step;
    // Ignores a turn beyond the first or last page, which a swipe can ask for even though the
    // arrow is disabled.
    if (this.#isTurning || page < 0 || page >= scramble().pageCount) return;
    this.#page = page;
    this.#isTurning = true;
    // Keeps the cells from being tapped while they move. `#letTurn` undoes this.
    this.mapGroup.touchChildren = false;
    for (const arrow of [this.leftBtn, this.rightBtn]) disableBtn(arrow);
    Tween.on(this.landGroup)
      .to({ x: -PAGE_WIDTH * page }, TURN_MS, Ease.quadInOut)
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
    // An event during a turn must not enable the arrows early. The end of the turn calls this
    // method again.
    if (this.#isTurning) return;
    const { pageCount } = scramble();
    const page = this.#page;
    setBtnEnabled(this.leftBtn, page > 0);
    setBtnEnabled(this.rightBtn, page < pageCount - 1);
    // The code is 0, because this method updates the red points.
    this.regRed(this.leftBtn, 0, () => ScrambleCon.in?.isRedWithin(0, page), this, [], 'TR');
    // The functions keep the `page` of this call, so they have to be registered again after a
    // turn. On page 1 of 3, the left arrow asks with 0 and 1 and the right one with 2 and 3.
    this.regRed(this.rightBtn, 0, () => ScrambleCon.in?.isRedWithin(page + 1, pageCount), this, [], 'TR');
  }
}

classes.register('ScrambleBossStackView', ScrambleBossStackView);
