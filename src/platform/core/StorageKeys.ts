import { classes } from './classes';

/** Keys of what the device keeps. */
export class StorageKeys {
  /** The account typed last on a developer page. */
  static readonly account = 'login_account';
  /** Whether to remember it. */
  static readonly accountSave = 'login_account_save';
}

classes.register('core.StorageKeys', StorageKeys);
