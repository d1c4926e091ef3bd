import { classes } from '#platform/core/classes';
import { Scene } from './Scene';

/** Base class of rooms. */
export class BattleScene extends Scene {}

classes.register('BattleScene', BattleScene);
