import { classes } from '#platform/core/classes';
import { copyToClipboard } from './common/copyToClipboard';
import * as costs from './common/costs';
import * as figures from './common/figures';
import * as lists from './common/lists';
import * as locks from './common/locks';
import * as taps from './common/longTap';
import * as pictures from './common/pictures';
import * as texts from './common/texts';

/** Shared functions for controls, texts and figures. They are defined in the files of `common/`. */
export const CommonUtils = Object.assign(class {}, {
  ...locks,
  ...taps,
  ...lists,
  ...texts,
  ...costs,
  ...pictures,
  ...figures,
  copyToClipboard,
});

classes.register('com.CommonUtils', CommonUtils);
declare module '#platform/core/classes' {
  interface Classes {
    CommonUtils: typeof CommonUtils;
  }
}
