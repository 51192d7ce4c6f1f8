namespace Drovane.Views.Tooltips;

public class Tooltip : Canvas;
