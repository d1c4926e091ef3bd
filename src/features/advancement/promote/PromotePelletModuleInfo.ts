import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { type Parent, PromoteModule, raise } from './PromoteModule';

/** Pellets that the player has consumed for a promotion system. Each pellet gives permanent attributes. */
export class PromotePelletModuleInfo extends PromoteModule {
  #num = 0;

  constructor(
    private readonly cfg: Loaded<'UpgradeMedicamenData'> | undefined,
    parent?: Parent,
  ) {
    super(parent);
  }

  // `id` and `name` are unused in this project, but kept for extensions.
  get id(): number {
    return this.cfg?.id || 0;
  }
  get name(): string {
    return this.cfg?.name || '';
  }
  get consumeItem(): number {
    return this.cfg?.consumeItem || 0;
  }
  get addAtt(): number {
    return this.cfg?.addAtt || 0;
  }

  get num(): number {
    return this.#num;
  }
  set_num(count: number): void {
    if (!isNewNumber(count, this.#num)) return;
    this.#num = count;
    this.updateAtts();
    raise(this.parent, Events.pelletsEaten, {});
  }

  protected override makeAtts(): Prop[] {
    return this.#num ? PropUtils.getPropsByRandomAttId(this.addAtt, this.#num) : [];
  }
}

classes.register('com.PromotePelletModuleInfo', PromotePelletModuleInfo);
