import { classes } from '#platform/core/classes';
import { UpgradeChain } from '#player/growth/UpgradeChain';

export class RebirthLevelModuleInfo extends UpgradeChain {}

classes.register('com.RebirthLevelModuleInfo', RebirthLevelModuleInfo);
