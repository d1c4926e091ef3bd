/*
 * Tells apart requests sent from inside a payment's callback and all others, by a flag that is set
 * while the callback runs. A request's name stays in `direct` until it is sent through a callback.
 * If ingots drop while a session runs a step with such a name, the part after the dot is reported.
 */
import { vi } from 'vitest';
import { PlatformUtils } from '#features/shop/payment/PlatformUtils';
import { Session } from '../server/core/Session';
import { watchRequests } from './effects.testing';

/** Requests that took ingots though the gate before all payments had not let them through. Whoever looks empties it. */
export function watchPayments(): Set<string> {
  const unasked = new Set<string>();
  const direct = new Set<string>();
  let isLetThrough = false;
  const letThrough = <A extends unknown[]>(send: (...values: A) => unknown) =>
    function (this: unknown, ...values: A) {
      isLetThrough = true;
      try {
        return send.apply(this, values);
      } finally {
        // Resets the flag even if `send` throws. Requests sent after `send` has returned count as
        // direct.
        isLetThrough = false;
      }
    };
  const { costInterface, ingotBuy } = PlatformUtils;
  vi.spyOn(PlatformUtils, 'costInterface').mockImplementation((costs, handlers, ...rest) => {
    const successHandler = letThrough(handlers.successHandler);
    costInterface.call(PlatformUtils, costs, { ...handlers, successHandler }, ...rest);
  });
  vi.spyOn(PlatformUtils, 'ingotBuy').mockImplementation((action, question, kind, num, send, ...rest) => {
    ingotBuy.call(PlatformUtils, action, question, kind, num, letThrough(send), ...rest);
  });
  watchRequests(({ className, name }) => {
    if (isLetThrough) direct.delete(`${className}.${name}`);
    else direct.add(`${className}.${name}`);
  });
  const { run } = Session.prototype;
  vi.spyOn(Session.prototype, 'run').mockImplementation(function (this: Session, name, step) {
    // Adds both kinds, so 100 + 50 turning into 120 + 30 is no loss.
    const owned = () => (this.player ? this.player.props.ingot + this.player.props.bindIngot : 0);
    const before = owned();
    run.call(this, name, step);
    if (this.player && owned() < before && direct.has(name)) unasked.add(name.split('.')[1]);
  });
  return unasked;
}
