/** True in development and test builds: the simulated phone and the page of the kit exist only there. */
declare const DEVELOPER_TOOLS: boolean;
