namespace Tavrin.View;

/// <summary>Where the sounds of a track are: the column <c>Point</c> of <c>AudioTrack</c>.</summary>
enum TrackPoint
{
    Root = 1,
    Music = 2,
    Interface = 3,
    OnObject = 4,
    AtPlace = 5,
}
