import { classes } from '#platform/core/classes';
import { UpgradeChain } from '#player/growth/UpgradeChain';

/** Upgrades of the equipment in a rebirth slot. */
export class RebirthLevelModuleInfo extends UpgradeChain {}

classes.register('com.RebirthLevelModuleInfo', RebirthLevelModuleInfo);
