import { CallLater } from '../../platform/core/CallLater';
import { classes } from '../../platform/core/classes';
import type { PartsOf } from '../../platform/kit/skin';
import type { RoomAgent } from '../../scene/agents/RoomAgent';
import { reach } from '../../ui/reach';
import { View } from '../../ui/View';
import type { BattleHpPveViewSkin } from '../skins';

export interface BattleHpPveView extends PartsOf<typeof BattleHpPveViewSkin> {}

/** The player's own units against monsters. */
export class BattleHpPveView extends View {
  static override skin = 'BattleHpPveViewSkin';
  override touchEnabled = false;
  override touchChildren = false;

  constructor() {
    super();
    this.commands = ['c139'];
  }

  override command(): void {
    CallLater.add(this.update, this);
  }

  override update(): void {
    super.update();
    const room = reach('SceneManager')?.room;
    if (!this.isReady || !room) return;
    const agent = room.getAgentByRid(reach('Player')?.rid ?? 0) as RoomAgent | undefined;
    this.pvePlayerList.collection = (agent?.getRoles(false) ?? []) as any;
  }
}

classes.register('BattleHpPveView', BattleHpPveView);
declare module '../../platform/core/classes' {
  interface Classes {
    BattleHpPveView: typeof BattleHpPveView;
  }
}
