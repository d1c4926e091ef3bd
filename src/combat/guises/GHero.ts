import { classes } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { BUnit } from './BUnit';

/** Guise of a hero. The kind of its health bar shows the side. */
export class GHero extends BUnit {
  override get hpSkinName(): string {
    const { owner } = this;
    const agent = owner?.scene?.getAgentByRid(ownRid());
    // Units that were in the room first are created before the player's agent. They count as allies, except in rooms
    // where players fight each other.
    if (owner?.scene && !agent)
      return SceneManager.in.isPvpScene(owner.scene.sceneType) ? 'MonsterHpBarSkin' : 'OtherHpBarSkin';
    if (!owner || !agent || agent.side !== owner.side) return 'MonsterHpBarSkin';
    const isOurs = owner.teamFlag ? owner.teamFlag === agent.teamFlag : owner.prid === agent.rid;
    return isOurs ? 'HeroHpBarSkin' : 'OtherHpBarSkin';
  }
}

export class GGoddess extends GHero {}

classes.register('com.GHero', GHero);
classes.register('com.GGoddess', GGoddess);
