import { classes } from '#platform/core/classes';
import { Scene } from './Scene';

/** Where fights happen. */
export class BattleScene extends Scene {}

classes.register('BattleScene', BattleScene);
