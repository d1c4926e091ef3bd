import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { NumberUtils } from '#platform/core/NumberUtils';
import { TimerManager } from '#platform/core/TimerManager';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { Player } from '#player/Player';
import type { Bot } from '#scene/cities/PartyCity';
import type { Sprite } from '#scene/Sprite';
import { towards } from '#scene/steps';
import { YELLOW } from './CUnit';
import { type Ornament, titleOrnament } from './GUnit';
import { type PlayerAppearance, PlayerGuise } from './PlayerGuise';

const WHITE = 0xffffff;
const RED = 0xc00c0c;

/** Data of a displayed player who has no entity in the scene. */
export interface FigureRecord extends PlayerAppearance {
  readonly titleId: number;
  readonly x: number;
  readonly y: number;
  direction: number;
  selected?: boolean;
}

/**
 * Displays a player who has no entity in the scene. The class that creates the figure also has to move and
 * destroy it.
 */
abstract class PlayerFigure extends PlayerGuise {
  protected override get appearance(): FigureRecord | undefined {
    return this.owner as object as FigureRecord | undefined;
  }

  override get hpSkinName(): string {
    return 'GuildHpBarSkin';
  }

  /** Stores the data of the player, because there is no sprite. */
  override initOwner(owner: Sprite | FigureRecord): void {
    super.initOwner(owner as Sprite);
  }

  protected override initialize(): void {
    super.initialize();
    FrameEventCenter.addEventHandler(this, FrameEvent.RES_COMPLETE, this.onGuiseReady, this);
  }

  override create(): void {
    super.create();
    const { x = 0, y = 0 } = this.appearance ?? {};
    this.updateXY(x, y, 0);
  }

  protected override createBody(): void {
    if (this.appearance?.heroResCfg) super.createBody();
  }

  protected override title(): Ornament | undefined {
    const titleId = this.appearance?.titleId;
    return titleId ? titleOrnament(titleId) : undefined;
  }
}

/** Displays a simulated guild member who walks around in the guild's city. */
export class GPlayerView extends PlayerFigure {
  /** Whether the figure has reached the x of its destination. */
  isToX = true;
  isToY = true;
  #isMoving = false;
  #isWaiting = false;
  #goalX = -1;
  #goalY = -1;

  get #bot(): Bot | undefined {
    return this.owner as object as Bot | undefined;
  }

  protected override initialize(): void {
    super.initialize();
    this.isToX = this.isToY = true;
    this.#isMoving = this.#isWaiting = false;
    this.#goalX = this.#goalY = -1;
  }

  override create(): void {
    super.create();
    TimerManager.addCycleTask(this.#bot!.timeGap, this.#wander, this);
  }

  protected override onDestroy(): void {
    TimerManager.removeTask(this.hashCode);
    super.onDestroy();
  }

  protected override updateNameStyle(): void {
    const { hold, partyName } = this.#bot!;
    this.nameTxt.textColor = hold || partyName === (Player.in?.partyName ?? '') ? YELLOW : RED;
  }

  override showHp(): void {
    this.hpBar.visible = !!this.#bot?.scene?.keepHp;
  }

  /** Called regularly. After each walk, the figure waits for some time and then gets a random destination. */
  #wander(): void {
    const bot = this.#bot;
    if (!bot?.scene || !this.isToX || !this.isToY) return;
    if (this.#isMoving) {
      this.#isMoving = false;
      this.playAction('C_idle', bot.direction, true);
      if (bot.idleTime > 0) {
        this.#isWaiting = true;
        Functor.delay(() => {
          this.#isWaiting = false;
        }, bot.idleTime);
      }
    }
    if (this.#isWaiting) return;
    const { scene } = bot;
    this.#goalX = NumberUtils.limit(scene.randomX(), scene.lockLeft, scene.lockRight);
    this.#goalY = NumberUtils.limit(scene.randomY(), scene.roadTop, scene.roadFloor);
    this.isToX = this.isToY = false;
  }

  /** Moves one step horizontally. Returns true if the figure has reached the x of its destination. */
  moveToX(): boolean {
    const bot = this.#bot;
    if (!bot || this.#goalX < 0 || this.isToX) return true;
    if (Math.abs(this.#goalX - bot.x) < bot.runSpeedx) {
      this.isToX = true;
      this.#wander();
      return true;
    }
    const direction = this.#goalX > bot.x ? CConst.DIRCTION_RIGHT : CConst.DIRCTION_LEFT;
    if (direction !== bot.direction) {
      bot.direction = direction;
      this.updateDirection(direction);
    }
    this.#step(towards(bot.x, this.#goalX, bot.runSpeedx), bot.y);
    return false;
  }

  moveToY(): boolean {
    const bot = this.#bot;
    if (!bot || this.#goalY < 0 || this.isToY) return true;
    if (Math.abs(this.#goalY - bot.y) < bot.runSpeedy) {
      this.isToY = true;
      this.#wander();
      return true;
    }
    this.#step(bot.x, towards(bot.y, this.#goalY, bot.runSpeedy));
    return false;
  }

  #step(x: number, y: number): void {
    const bot = this.#bot!;
    bot.x = x;
    bot.y = y;
    this.updateXY(x, y, 0);
    if (this.#isMoving) return;
    this.#isMoving = true;
    this.playAction('C_run', bot.direction, true);
  }
}

/** Displays a player who sits at a desk in `BubblePointCity`. */
export class GBubblePayeViewr extends PlayerFigure {
  protected override updateNameStyle(): void {
    this.nameTxt.textColor = this.appearance?.name === Player.in?.name ? WHITE : YELLOW;
  }

  /** Hides the health bar, because these players never need one. */
  override showHp(): void {
    this.hpBar.visible = false;
  }
}

classes.register('com.GPlayerView', GPlayerView);
classes.register('com.GBubblePayeViewr', GBubblePayeViewr);
