/**
 * How many milliseconds people need to see what has just appeared. A press that ends sooner was
 * meant for what stood there before.
 */
export declare const settlingTime: { get(): number };
