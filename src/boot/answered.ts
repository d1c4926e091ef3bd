/** What the host answers by a callback or a promise. One that says nothing for so many milliseconds has failed. */
export function answered<T>(ask: (answer: (result: T) => void) => unknown, patience: number): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The host does not answer')), patience);
    const settled =
      <A extends unknown[]>(settle: (...result: A) => void) =>
      (...result: A) => {
        clearTimeout(timer);
        settle(...result);
      };
    Promise.resolve(ask(settled(resolve))).catch(settled(reject));
  });
}
