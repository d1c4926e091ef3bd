import { App } from '../platform/core/App';

/** The page stands in a native app, which logs in, updates the resources and takes payments. */
export function isMobileNative(): boolean {
  return !App.isWeb;
}
