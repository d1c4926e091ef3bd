import { ConstD } from '#data/ConstD';
import type { Group } from '#platform/kit/Group';
import { CommonUtils } from '#ui/CommonUtils';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { StoicLevelInfo } from './StoicLevelInfo';

/** Groups for the figures of the player and the stoic. Both are in the same parent group. */
interface Stand {
  readonly effectContainer: Group;
  readonly stoicEffectContainer: Group;
}

/** Shows the player with the stoic. The stoic stands behind or in front of the player. */
export class StoicFigure {
  readonly #look = new EffectSlot();

  constructor(
    private readonly lookScale = 1.6,
    private readonly playerScale = 0.75,
  ) {}

  show({ effectContainer, stoicEffectContainer }: Stand, level: StoicLevelInfo): void {
    const { effectRes, actionName, effectLayer } = level;
    const folder = ConstD.getSkillEffectUrl(effectRes);
    this.#look.show(stoicEffectContainer, folder, folder && actionName)?.scale.set(this.lookScale);
    const group = effectContainer.parent as Group;
    const isBehind = group.indexOfChild(stoicEffectContainer) < group.indexOfChild(effectContainer);
    if (isBehind !== effectLayer) group.swapChildren(effectContainer, stoicEffectContainer);
    CommonUtils.renderPlayer(effectContainer, this.playerScale);
  }

  dispose({ effectContainer }: Stand): void {
    this.#look.dispose();
    CommonUtils.unrenderPlayer(effectContainer);
  }
}
