/*
 * Runs a companion that is steered by its own AI component and depends on the avatar. The AI is
 * created with the other components, reset with the unit and ticked in each render step in which
 * the unit can think. A change of fashion stops the unit, swaps its look and AI, and lets it
 * continue once the new resources are loaded.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Props } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import type { BaseGuise } from '#scene/BaseGuise';
import { SoundUtils } from '#ui/SoundUtils';
import { BEHIND, SpiritAI } from '../ai/SpiritAI';
import { guiseOf } from '../common';
import { Companion } from './Companion';

/** Spirit, which follows the player's avatar and fights while the avatar is alive. */
export interface Spirit extends Omit<Props<'Spirit'>, keyof Companion> {}
export class Spirit extends Companion {
  ai!: SpiritAI;
  protected override readonly kind = 'Spirit';
  protected override readonly codes = { entered: Events.spiritEntered, left: Events.spiritLeft };

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GSpirit');
  }

  protected override get rowId(): number {
    return this.spiritId;
  }

  protected override createModule(): void {
    super.createModule();
    this.ai = GameService.createGameCom(SpiritAI, this, false, true);
  }

  override onDestroy(): void {
    super.onDestroy();
    // `Role` returns only its own four components to the pool, so the AI is returned here.
    ObjectPool.push(this.ai);
  }

  override reset(isEntering: boolean): void {
    super.reset(isEntering);
    this.ai.reset(isEntering);
  }

  protected override setInitialPos(isFirst: boolean): void {
    super.setInitialPos(isFirst);
    const { avatar } = this;
    if (!isFirst || !avatar) return;
    // The spirit starts behind the avatar's back: at `avatar.x - BEHIND` if the avatar faces
    // right, otherwise at `avatar.x + BEHIND`.
    this.onClientLocation(avatar.x + (avatar.right ? -BEHIND : BEHIND), avatar.y, 0, avatar.right);
  }

  override start(): void {
    const { avatar, appearSound } = this;
    // Without a living avatar, the spirit is neither shown nor heard.
    if (!avatar || avatar.isDead) return;
    this.show();
    this.idle();
    if (appearSound) SoundUtils.playVoice(appearSound, this.hashCode);
  }

  protected override renderAction(dt: number): void {
    if (this.canThink) this.ai.tick(dt);
    super.renderAction(dt);
  }

  avatarDie(): void {
    // Only the guise and the fight state go. This call doesn't take the entity out of the scene.
    this.destroyGuise();
  }

  // Fashion. It can also change the spirit's AI.

  on_fashionId(): void {
    const { guise } = this;
    if (!guise) return;
    // `canThink` needs `isValid`, so the AI pauses until `#onFashionLoaded` sets it again.
    this.isValid = false;
    guise.endAction();
    this.resetFlyHeight();
    this.resetMoveInfoData();
    const isChanging = guise.updateFashion();
    this.ai.changeAI(this.ai.ownAI());
    if (isChanging)
      FrameEventCenter.addEventHandler(guise, FrameEvent.RES_COMPLETE, this.#onFashionLoaded, this);
    else this.#onFashionLoaded();
  }

  #onFashionLoaded(): void {
    // The handler must run once per change, so it removes itself first. Without a wait, as when
    // nothing had to load, this is harmless.
    this.#dropWait();
    this.isValid = true;
    this.resetMoveInfoData();
    this.idle();
  }

  #dropWait(): void {
    if (!this.guise) return;
    FrameEventCenter.removeEventHandler(this.guise, FrameEvent.RES_COMPLETE, this.#onFashionLoaded, this);
  }

  override destroyGuise(): void {
    // The handler is removed while `guise` is still set, because `#dropWait` needs it.
    this.#dropWait();
    super.destroyGuise();
  }
}

classes.register('com.Spirit', Spirit);
