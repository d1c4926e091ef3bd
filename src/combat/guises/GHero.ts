import { classes } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { BUnit } from './BUnit';

/** The guise of a player's fighter. Its bar tells whose side he is on. */
export class GHero extends BUnit {
  override get hpSkinName(): string {
    const { owner } = this;
    const agent = owner?.scene?.getAgentByRid(ownRid());
    // Those who were there first come before the player himself: all are friends, except where players fight players.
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
