import { CallLater } from '../../platform/core/CallLater';
import { classes } from '../../platform/core/classes';
import type { PartsOf } from '../../platform/kit/skin';
import { reach } from '../../ui/reach';
import { View } from '../../ui/View';
import type { BattleHp3V3ViewSkin } from '../skins';
import { sidesOf } from './sides';

export interface BattleHp3V3View extends PartsOf<typeof BattleHp3V3ViewSkin> {}

/** Team against team: the players of each side. */
export class BattleHp3V3View extends View {
  static override skin = 'BattleHp3V3ViewSkin';
  override touchEnabled = false;
  override touchChildren = false;

  constructor() {
    super();
    this.commands = ['c38'];
  }

  override command(): void {
    CallLater.add(this.update, this);
  }

  override update(): void {
    super.update();
    const room = reach('SceneManager')?.room;
    if (!this.isReady || !room) return;
    const [left, right] = sidesOf(room, 'FRoom', 'ThreeRoom');
    this.leftList.collection = room.getSideAgents(left) as any;
    this.rightList.collection = room.getSideAgents(right) as any;
  }
}

classes.register('BattleHp3V3View', BattleHp3V3View);
declare module '../../platform/core/classes' {
  interface Classes {
    BattleHp3V3View: typeof BattleHp3V3View;
  }
}
