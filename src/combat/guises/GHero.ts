import { classes } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';
import { BUnit } from './BUnit';

/** Displays a hero. The kind of the health bar shows the hero's side. */
export class GHero extends BUnit {
  override get hpSkinName(): string {
    const { owner } = this;
    const agent = owner?.scene?.getAgentByRid(ownRid());
    if (!owner || !agent || agent.side !== owner.side) return 'MonsterHpBarSkin';
    const isOurs = owner.teamFlag ? owner.teamFlag === agent.teamFlag : owner.prid === agent.rid;
    return isOurs ? 'HeroHpBarSkin' : 'OtherHpBarSkin';
  }
}

export class GGoddess extends GHero {}

classes.register('com.GHero', GHero);
classes.register('com.GGoddess', GGoddess);
