import { classes } from './classes';

/** Keys of values in `LocalStore`. */
export class StorageKeys {
  /** The account that was last entered on a developer page. */
  static readonly account = 'login_account';
  /** Whether to remember the entered account. */
  static readonly accountSave = 'login_account_save';
}

classes.register('core.StorageKeys', StorageKeys);
