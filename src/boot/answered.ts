/** Calls `ask` and waits until the host has called back. Rejects if `ask` fails, or after `patience` milliseconds. */
export function answered<T>(ask: (answer: (result: T) => void) => unknown, patience: number): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const timer = setTimeout(
      () => reject(new Error(`No answer from the host after ${patience} ms`)),
      patience,
    );
    const settled =
      <A extends unknown[]>(settle: (...result: A) => void) =>
      (...result: A) => {
        clearTimeout(timer);
        settle(...result);
      };
    Promise.resolve(ask(settled(resolve))).catch(settled(reject));
  });
}
