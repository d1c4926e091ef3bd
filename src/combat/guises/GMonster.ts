import { classes } from '#platform/core/classes';
import type { Monster } from '../units/Monster';
import { BUnit } from './BUnit';
import type { Ornament } from './GUnit';

/** Guise of a monster. A boss has its health bar in the battle interface, and a halo and a mark of its own. */
export class GMonster extends BUnit {
  override get hpSkinName(): string {
    return 'MonsterHpBarSkin';
  }

  private get isBoss(): boolean {
    return !!(this.owner as Monster | undefined)?.isBoss;
  }

  override showHp(): void {
    this.hpBar.visible = !this.isBoss;
  }

  protected override halo(): Ornament | undefined {
    return this.isBoss ? { res: 'boss_effect_select', action: 'C_idle' } : undefined;
  }

  protected override title(): Ornament | undefined {
    return this.isBoss ? { res: 'boss_effect_mark', action: 'boss' } : undefined;
  }
}

classes.register('com.GMonster', GMonster);
