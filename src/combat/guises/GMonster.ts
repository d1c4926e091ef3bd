import { classes } from '#platform/core/classes';
import type { Monster } from '../units/Monster';
import { BUnit } from './BUnit';
import type { Ornament } from './GUnit';

/**
 * Displays a monster. A boss has a halo and an effect above its head, but no health bar, because the battle
 * interface shows its health.
 */
export class GMonster extends BUnit {
  declare owner: Monster | undefined;

  override get hpSkinName(): string {
    return 'MonsterHpBarSkin';
  }

  get #isBoss(): boolean {
    return !!this.owner?.isBoss;
  }

  override showHp(): void {
    this.hpBar.visible = !this.#isBoss;
  }

  protected override halo(): Ornament | undefined {
    return this.#isBoss ? { res: 'boss_effect_select', action: 'C_idle' } : undefined;
  }

  protected override title(): Ornament | undefined {
    return this.#isBoss ? { res: 'boss_effect_mark', action: 'boss' } : undefined;
  }
}

classes.register('com.GMonster', GMonster);
